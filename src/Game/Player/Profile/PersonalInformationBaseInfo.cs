/*
 * Fills the head of a player's card from one of two sources. For the player's own card Initialize
 * calls ShowSelf, which reads the save and the team manager, and has it run again when the name,
 * chef, avatar or frame changes. Another player's card is filled once from the given profile and
 * listens for none of these events. Both ways end in ShowStage and ShowTeam, so a missing stage or
 * team looks the same on either card.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Team;
using Torvik.Quenbar.Team.UI;

namespace Torvik.Quenbar.Player.Profile;

/// <summary>The head of a player's card: portrait, name, trophies, stage and team.</summary>
public sealed class PersonalInformationBaseInfo : AbstractUIComponent
{
    [Child] readonly Button _btnCompAvatar = null!;
    [Child("BtnCompAvatar/CompAvatar")] readonly CommonAvatarItem _compAvatar = null!;
    [Child("BtnCompAvatar/ImageRename")] readonly UIObject _imageRename = null!;
    [Child] readonly Text _textPlayerName = null!;
    [Child("CompCup/TextCup")] readonly Text _textCup = null!;
    [Child] readonly CompStageSmallIcon _compStageIcon = null!;
    [Child] readonly Loader _compTeamBadge = null!;
    [Child] readonly Text _textTeamName = null!;
    [Child] readonly Controller _teamStatus = null!;

    /// <param name="userProfile">Of another player.</param>
    public void Initialize(bool isSelf, bool isCanEdit, UserProfile? userProfile)
    {
        // The tap handler below is added for other players too; Touchable is what keeps their
        // cards from opening the window.
        _imageRename.Visible = _btnCompAvatar.Touchable = isSelf && isCanEdit;
        _btnCompAvatar.Click.Add(() => Start(UISystem.Open<PersonalInformationChangeWindow>));
        _compAvatar.SetAvatarDirection(isFlipX: true);
        if (!isSelf)
        {
            ShowOther(userProfile ?? throw new ArgumentNullException(nameof(userProfile)));
            return;
        }
        ShowSelf();
        Listen<UserEventDefine.PlayerNameChanged>(_ => ShowSelf());
        Listen<UserEventDefine.PlayerRoleChanged>(_ => ShowSelf());
        Listen<UserEventDefine.PlayerAvatarChanged>(_ => ShowSelf());
        Listen<UserEventDefine.PlayerFrameChanged>(_ => ShowSelf());
    }

    void ShowSelf()
    {
        var save = GameSave.Current;
        _compAvatar.SetSelfAvatarFrame(hideDefaultFrame: true).SetSelfAvatar();
        _textPlayerName.Value = save.Get<PlayerProfile>().PlayerName;
        _textCup.Value = $"{save.Get<PlayerGrowthProfile>().Exp}";
        ShowStage(save.Get<PlayerStageProfile>().QueryPlayerCurrentStageEntry());
        ShowTeam(TeamManager.Instance.TeamProfile?.Name, TeamManager.Instance.TeamProfile?.Emblem);
    }

    void ShowOther(UserProfile player)
    {
        // An AvatarUrl that is a number picks one of the game's avatars; otherwise the unknown
        // avatar stands in until a downloaded picture is at hand. Small frame numbers count from
        // the basic id, so 3 becomes 6700003.
        _compAvatar.SetAvatarFrame(player.AvatarFrame, hideDefaultFrame: true).SetAvatar(player.UserId, player.AvatarUrl);
        _textPlayerName.Value = player.DisplayName;
        _textCup.Value = $"{player.Trophy}";
        ShowStage(GameConfig.Current.Get<PlayerStageConfig>().QueryPlayerCurrentStageEntryByExp(player.Trophy));
        ShowTeam(player.TeamName, player.TeamEmblem);
    }

    void ShowStage(PlayerStageEntry? stage)
    {
        _compStageIcon.Visible = stage != null;
        if (stage != null) _compStageIcon.SetData(stage);
    }

    void ShowTeam(string? name, TeamEmblem? emblem)
    {
        // The name alone decides the page; without an emblem the badge loader keeps its former
        // picture.
        if (emblem != null) _compTeamBadge.Url = BadgeItem.UrlOf(emblem.Logo);
        _teamStatus.Page = string.IsNullOrEmpty(name) ? "None" : "InTheTeam";
        _textTeamName.Value = name ?? "";
    }
}
