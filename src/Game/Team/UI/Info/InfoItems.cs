using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

public enum TeamInfoType { Members, ActivityLevel, WeeklyActivity, WeeklyStars, WeeklyDonations, RequiredTrophies, TeamType, OnlineNow }

public enum MemberInfoType { Trophies, WeeklyActivity, WeeklyStars, HelpGiven, BoosterDonations, ClaimedBooster, Online }

/// <summary>A row of a card: a label, and at the right a figure that may have an icon.</summary>
public class InfoItem : UIComponent
{
    const float AfterLabel = 30, BesideValue = 44, NarrowestPill = 220;

    [Child] readonly Text _textType = null!;
    [Child] readonly RichText _textValue = null!;
    [Child] readonly Image _imageValue = null!;
    [Child] readonly Loader _loaderIcon = null!;

    protected void Fill(string labelKey, string icon, string value)
    {
        _textValue.Value = value;
        _textType.Value = Say(labelKey);
        _loaderIcon.Url = icon;
        _loaderIcon.Visible = icon.Length > 0;
        var right = _imageValue.X + _imageValue.Width;
        _imageValue.Width = Math.Max(NarrowestPill, _textValue.TextWidth + 2 * BesideValue);
        _imageValue.X = right - _imageValue.Width;
        _textValue.X = _imageValue.X + (_imageValue.Width - _textValue.Width) / 2;
        _loaderIcon.X = _imageValue.X - _loaderIcon.Width / 2;
        _textType.Width = (_loaderIcon.Visible ? _loaderIcon.X : _imageValue.X) - _textType.X - AfterLabel;
    }
}

public sealed class TeamInfoItem : InfoItem
{
    public void SetData(TeamInfoType type, string value)
    {
        var (labelKey, icon) = type switch
        {
            TeamInfoType.Members => ("GUILD_MEMBERS", ""),
            TeamInfoType.ActivityLevel => ("GUILD_ACTIVITY_LEVEL", ""),
            TeamInfoType.WeeklyActivity => ("GUILD_WEEKLY_ACTIVITY", Icons.Activity),
            TeamInfoType.WeeklyStars => ("GUILD_INFO_WEEKLY_STARS", Icons.Star),
            TeamInfoType.WeeklyDonations => ("GUILD_WEEKLY_DONATIONS", ""),
            TeamInfoType.RequiredTrophies => ("GUILD_REQUIRED_TROPHIES", Icons.Trophy),
            TeamInfoType.TeamType => ("GUILD_TEAM_TYPE", ""),
            _ => ("GUILD_ONLINE_NOW", ""),
        };
        Fill(labelKey, icon, value);
    }
}

public sealed class MemberInfoItem : InfoItem
{
    public void SetData(MemberInfoType type, string value)
    {
        var (labelKey, icon) = type switch
        {
            MemberInfoType.Trophies => ("GUILD_INFO_TROPHIES", Icons.Trophy),
            MemberInfoType.WeeklyActivity => ("GUILD_WEEKLY_ACTIVITY", Icons.Activity),
            MemberInfoType.WeeklyStars => ("GUILD_INFO_WEEKLY_STARS", Icons.Star),
            MemberInfoType.HelpGiven => ("GUILD_HELPS_GIVEN", ""),
            MemberInfoType.BoosterDonations => ("GUILD_BOOSTER_DONATIONS", ""),
            MemberInfoType.ClaimedBooster => ("GUILD_CLAIMED", ""),
            _ => ("GUILD_LAST_ONLINE", ""),
        };
        Fill(labelKey, icon, value);
    }
}
