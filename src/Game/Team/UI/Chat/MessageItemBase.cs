using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>One row of the chat. The list uses it for other messages at any time, so what waits for the server keeps its own.</summary>
public abstract class MessageItemBase : UIComponent
{
    public Message MsgData { get; private set; } = new();

    public void SetData(Message chatData)
    {
        MsgData = chatData;
        RefreshUI();
    }

    /// <summary>The profile of somebody who is no member has come.</summary>
    public void UpdateUserProfile(UserProfile userProfile) => UpdateUserUI(userProfile);

    protected abstract void RefreshUI();

    protected virtual void UpdateUserUI(UserProfile userProfile) { }

    protected string GetName() => GetNameByUserId(MsgData.SenderId);

    /// <param name="userId">Empty for the sender.</param>
    protected string GetNameByUserId(string userId)
    {
        if (userId.Length == 0) userId = MsgData.SenderId;
        if (userId == Manager.SelfUserId) return GameSave.Current.Get<PlayerProfile>().PlayerName;
        return Manager.GetMemberByUserId(userId)?.DisplayName ?? GetNameOfStranger(userId);
    }

    /// <summary>Of somebody who is not among the members; empty until it is known.</summary>
    protected virtual string GetNameOfStranger(string userId) =>
        userId == MsgData.SenderId ? MsgData.SenderName : Manager.GetTempUserProfile(userId)?.DisplayName ?? "";

    protected string GetAvatarUrl() =>
        (Manager.GetMemberByUserId(MsgData.SenderId) ?? Manager.GetTempUserProfile(MsgData.SenderId))?.AvatarUrl ?? "";

    protected string GetDurationText()
    {
        if (MsgData.SendTime == 0) return "";
        var age = TimeKit.GetServerTimeUtc() - TimeKit.ConvertIntDateTime(MsgData.SendTime);
        if (age.TotalMinutes < 1) return Say("GUILD_CHAT_TIME_4");
        if (age.TotalHours < 1) return Say("GUILD_CHAT_TIME_3", age.Minutes);
        return age.TotalDays < 1 ? Say("GUILD_CHAT_TIME_2", age.Hours, age.Minutes) : Say("GUILD_CHAT_TIME_1", age.Days, age.Hours);
    }
}
