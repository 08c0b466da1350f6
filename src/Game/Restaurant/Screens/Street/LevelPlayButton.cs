/*
 * Gives one button three looks: a level to play, a region where all is passed, and a bonus level.
 * The button is reused from restaurant to restaurant, so each of the three methods sets both
 * controllers again; otherwise the look of the call before would remain.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The way into the next level. Its colour tells how hard that level is, a face that somebody cooks against the player.</summary>
public sealed class LevelPlayButton : KitButton
{
    const string BonusLevel = "Assets/Game/Restaurants/Common/Prefabs/BonusLevel.prefab";

    [Child("Difficulty")] readonly Controller _difficultyCtrlBtnPlay = null!;
    [Child("Type")] readonly Controller _typeCtrlBtnPlay = null!;
    [Child] readonly Text _textLevelSingle = null!;
    [Child] readonly Text _textDifficultySingle = null!;
    [Child] readonly Text _textLevelBoss = null!;
    [Child] readonly Text _textDifficultyBoss = null!;
    [Child] readonly Loader _loaderBoss = null!;
    [Child] readonly Graph _graphBonusLevel = null!;

    public void ShowLevel(LevelEntry level)
    {
        _difficultyCtrlBtnPlay.Index = level.Diff;
        _typeCtrlBtnPlay.Page = level.BattleType == BattleType.PveWithRobot ? "Boss" : "Normal";
        // The single and the boss texts are both written, so the title is right on either page of
        // Type.
        _textLevelSingle.Value = _textLevelBoss.Value = level.Title();
        _textDifficultySingle.Value = _textDifficultyBoss.Value = level.Difficulty();
        _loaderBoss.Url = level.RobotLevelConfig?.IconUrl() ?? "";
    }

    public void ShowAllPassed()
    {
        (_difficultyCtrlBtnPlay.Index, _typeCtrlBtnPlay.Page) = (0, "Normal");
        _textLevelSingle.Value = StringUtils.GetLocalizedString("LEVEL_BUTTON_PLAY") ?? "";
    }

    public void ShowBonusLevel()
    {
        _difficultyCtrlBtnPlay.Page = "SpecialRules";
        _typeCtrlBtnPlay.Page = "Normal";
        _textLevelSingle.Value = LevelLooks.BonusTitle;
        // The carousel may ask for this look again and again; the prefab is created just while the
        // graph holds nothing.
        if (_graphBonusLevel.Shown == null) Start(() => UiToolkitUtils.CreateObjectToGraph(BonusLevel, _graphBonusLevel));
    }
}
