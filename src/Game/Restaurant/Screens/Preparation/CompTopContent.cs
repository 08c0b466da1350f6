/*
 * Fills the header of the preparation from the battle type and the current level. A duel and a
 * bonus level each set their own title and return early, with no info panel; any other level also
 * gets its difficulty and one of the two info panels. SetDiffUI gives the currencies, the shield
 * button and the back button the look of the difficulty.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The head of the preparation: which level it is, how hard, and what it asks for.</summary>
public sealed class CompTopContent : AbstractUIComponent
{
    const float Gap = 20;

    [Child] readonly Controller _difficulty = null!;
    [Child("BtnBack/LoaderIcon")] readonly Loader _loaderBack = null!;
    [Child] readonly Text _textLevel = null!;
    [Child] readonly Text _textDuelGoal = null!;
    [Child] readonly UIComponent _compDifficulty = null!;
    [Child("CompDifficulty/TextDifficulty")] readonly Text _textDifficulty = null!;
    [Child("CompHudListContent")] readonly CommonHudListContent _hudListContent = null!;
    [Child] readonly BtnBoosterShieldHud _btnBoosterShieldHud = null!;
    [Child] readonly CompLevelInfoWithSinglePlayer _compLevelInfoWithSinglePlayer = null!;
    [Child] readonly CompLevelInfoWithDoublePlayer _compLevelInfoWithDoublePlayer = null!;

    public CommonHudListContent HudListContent => _hudListContent;

    public void Initialize(BattleType battleType)
    {
        _hudListContent.SetData([HudItemType.Diamond]);
        _btnBoosterShieldHud.Initialize();
        if (battleType == BattleType.Pvp)
        {
            _textLevel.Value = StringUtils.GetLocalizedString("RESTAURANT_PVP_PREPARATION_TITLE") ?? "";
            _textDuelGoal.Visible = true;
            // Must follow the button's Initialize, which shows it to a player who holds shields.
            _btnBoosterShieldHud.Visible = false;
            // Leaves before LevelInfo.Current is read, so a duel doesn't depend on it.
            return;
        }
        var level = LevelInfo.Current;
        if (level.LevelType == LevelType.SpecialRule)
        {
            _difficulty.Page = "BonusLevel";
            _textLevel.Value = LevelLooks.BonusTitle;
            // A bonus level borrows the colours of difficulty 1, whatever its own Diff says.
            SetDiffUI(1);
            return;
        }
        _difficulty.Index = level.Diff;
        SetDiffUI(level.Diff);
        var guides = GameSave.Current.Get<GuideProfile>();
        // NoviceLevel counts from 0, so a player at 0 reads Level 1. The real title comes only
        // after the novice levels.
        _textLevel.Value = guides.IsPassedNoviceLevel ? level.LevelEntry.Title() : $"Level {guides.NoviceLevel + 1}";
        // The label stands to the right of the title, so the title must be set by now: X 100, a
        // text 240 wide and the gap of 20 put it at 360. Difficulty 0 hides it.
        _textDifficulty.Value = level.LevelEntry.Difficulty();
        (_compDifficulty.Visible, _compDifficulty.X) = (level.Diff > 0, _textLevel.X + _textLevel.TextWidth + Gap);
        // Decided by the level's own BattleType, not by the parameter. Whatever isn't a level with
        // the robot gets the panel for a single player.
        CompLevelInfoBase info = level.BattleType == BattleType.PveWithRobot
            ? _compLevelInfoWithDoublePlayer
            : _compLevelInfoWithSinglePlayer;
        info.Visible = true;
        info.Initialize(level.Diff);
    }

    /// <summary>The currencies lie on the colour of the header.</summary>
    public static string HudGround(int difficulty) =>
        "ui://CommonHudPackage/" + difficulty switch { 1 => "di_zise", 2 => "di_zihong", _ => "di_lanse" };

    void SetDiffUI(int index)
    {
        _hudListContent.SetHudBg(HudGround(index));
        _btnBoosterShieldHud.SetBg(HudGround(index));
        // Index 0 has no image of its own, so the back button keeps the one it has.
        if (index > 0) _loaderBack.Url = $"ui://PreparationWindowPackage/backbtn_{index}";
    }
}
