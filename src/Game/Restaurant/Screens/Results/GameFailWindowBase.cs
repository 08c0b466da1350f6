/*
 * Builds the screen for a level that ended without a win. Initialize fills the title, the buttons
 * and the rewards, then awaits the star and last the panels that a subclass adds in
 * InitializePlayers. DoShowAnimation and OnShown work with what it left in _starAnimator and
 * _lostCard.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The end of a lost or abandoned level: what was missing, the card that is gone, and the way back or into another try.</summary>
public abstract class GameFailWindowBase : UIWindowView, IClosableWindow
{
    [Child("CompRewardContent/ListReward")] readonly List _listReward = null!;
    [Child("CompRewardContent/TextTraining")] readonly Text _textTraining = null!;
    [Child("CompButtonContent/BtnBack")] readonly Button _btnBack = null!;
    [Child("CompButtonContent/BtnReplay")] readonly Button _btnReplay = null!;
    [Child] readonly Graph _graphStar = null!;
    [Child] readonly RichText _textResult = null!;
    [Child] readonly Controller _detail = null!;

    /// <summary>
    /// Stays null for a novice or when no card is selected; OnShown then starts neither shield nor
    /// guide.
    /// </summary>
    CompRewardItem? _lostCard;
    SkeletalAnimator? _starAnimator;

    /// <summary>A novice stakes no card, and tries again from the path.</summary>
    static bool IsNovice => !GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel;

    public override async Task Initialize<T>(T data)
    {
        _detail.Page = ResultParts.DetailPage;
        _textResult.SetVariable(
            "Des",
            StringUtils.GetLocalizedString(LevelManager.Instance?.GiveUp == true ? "LEVEL_QUIT_YOU_GAVE_UP" : "LEVEL_COMPLETION_YOU_LOSE")
                ?? "");
        _btnBack.Click.Add(CloseWindow);
        _btnReplay.Click.Add(PreparationWindow.OpenAgain);
        if (IsNovice)
        {
            _textTraining.Visible = true;
            _btnReplay.Visible = false;
            // With the replay button hidden, the other one moves to the middle: a width of 720 and
            // a button of 200 give 260.
            _btnBack.X = (Width - _btnBack.Width) / 2;
        }
        InitializeReward(DataAs<GameResultWindowData>(data)?.Gold ?? 0);
        _starAnimator = await ResultParts.CreateStar(_graphStar, stars: 0);
        await InitializePlayers();
    }

    /// <summary>Fills the panel of each chef.</summary>
    protected abstract Task InitializePlayers();

    void InitializeReward(int gold)
    {
        _listReward.ReturnAll();
        if (gold > 0) ((CompRewardItem)_listReward.AddItem()!).SetData(SharedConsts.CoinId, gold, RewardType.Gold);
        if (IsNovice || GameSave.Current.Get<PersistenceProfile>().GetCurSelectCards().FirstOrDefault() is not { } card) return;
        _lostCard = (CompRewardItem)_listReward.AddItem()!;
        // The count of -1 shows as "-1", even if a shield was used; OnShown then plays the shield
        // on this item.
        _lostCard.SetData(card.Id, -1, RewardType.Card);
    }

    public override void DoShowAnimation()
    {
        base.DoShowAnimation();
        _starAnimator?.DoSkeletonAlpha(1, ResultParts.FadeTime);
    }

    public override void OnShown()
    {
        base.OnShown();
        if (_lostCard is not { } card) return;
        // The guide is given the lost card to work with, so it is left out when a shield has kept
        // that card.
        if (GameSave.Current.Get<PersistenceProfile>().IsUsedBoosterShield) Start(card.ShowBoosterShield);
        else GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.FirstInPanel, "GameFailWindow", null, card);
    }

    /// <summary>
    /// Leaves by asking for the main scene and does not call Close.
    /// </summary>
    public void CloseWindow() => SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
}
