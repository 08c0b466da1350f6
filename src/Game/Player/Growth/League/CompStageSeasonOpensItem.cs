/*
 * Shows the league's opening as a card, locked or unlocked, and plays the change between the two.
 * SetData fills it from the node, and ShowLockStatus or ShowUnlockStatus sets its resting look.
 * PlayUnlockAnimation starts from the locked look and shares the work with the owner, whose
 * callbacks move the card and open the window at set points. The card ends hidden, while its
 * confetti lives on for a while under the card's parent.
 */
using Torvik.Quenbar.Services.Audio;
using static Torvik.Quenbar.Player.Growth.PlayerGrowthHelper;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>The card that announces the league: its first emblem, a hopping lock and the trophies that it takes.</summary>
public sealed class CompStageSeasonOpensItem : AbstractUIComponent
{
    const float BurstLasts = 3;

    [Child("CompOpensNewStageName/CompNewStage")] readonly CompStageBigIcon _compNewStage = null!;
    [Child("CompOpensNewStageName/GraphEffect")] readonly Graph _graphStageEffect = null!;
    [Child] readonly UIObject _compStageOpensCondition = null!;
    [Child("CompStageOpensCondition/TextUnlockExp")] readonly Text _textUnlockExp = null!;
    [Child("CompNewStageTips/CompBase/TextNew")] readonly UIObject _textNew = null!;
    [Child("CompNewStageTips/CompBase/GraphEffect")] readonly Graph _graphTipsEffect = null!;
    [Child("CompNewStageTips/Jump")] readonly Transition _jumpAnim = null!;
    [Child("CompNewStageTips/Opens")] readonly Transition _tipsOpensAnim = null!;
    [Child] readonly Graph _graphFullScreenEffect = null!;
    [Child] readonly Graph _graphOpensStageNameDownEffect = null!;
    [Child("Opens")] readonly Transition _opensAnim = null!;

    /// <param name="entry">The node at which the season opens.</param>
    public void SetData(PlayerGrowthEntry entry)
    {
        // The node's unlock item is used as the id of a stage here, so only a node that opens a
        // stage may be passed in.
        _compNewStage.SetData(GameConfig.Current.Get<PlayerStageConfig>().QueryById(entry.UnlockItem)!);
        _textUnlockExp.Value = $"{entry.RequiresExp}";
    }

    public void ShowLockStatus() => _textNew.Visible = _compStageOpensCondition.Visible = true;

    public void ShowUnlockStatus()
    {
        _textNew.Visible = _compStageOpensCondition.Visible = false;
        // PlayJumpAnim repeats without end, so the hop has to be stopped when the lock is gone.
        _jumpAnim.Stop();
    }

    public void PlayJumpAnim() => _jumpAnim.Play(times: -1);

    /// <summary>The lock springs open, the card is moved twice by its owner, trembles and bursts.</summary>
    public async Task PlayUnlockAnimation(Action move1, Action move2, Action showWindow)
    {
        // Started together and awaited together, so the lock does not spring open before all three
        // calls are done.
        await Task.WhenAll(
            UiToolkitUtils.CreateObjectToGraph(StageEffects + "Effect_xianguang.prefab", _graphOpensStageNameDownEffect),
            _graphStageEffect.Flash(StageEffects + "Effect_duanweiguang.prefab"),
            _graphTipsEffect.Flash(StageEffects + "Effect_xuanzhuan.prefab"));
        _jumpAnim.Stop();
        SEManager.Instance.Play(SoundEffect.GoalLikeAndHeart);
        await _tipsOpensAnim.PlayAsync();
        // The card may be gone after the wait; then neither the owner's callbacks nor the second
        // transition may run.
        if (IsDisposed) return;
        move1();
        // Hooks are set before the transition plays, since it calls them by name on its way. The
        // first move is called directly, ahead of it.
        _opensAnim.SetHook("Move2", move2);
        _opensAnim.SetHook("Burst", Burst);
        _opensAnim.SetHook("ShowWindow", showWindow);
        await _opensAnim.PlayAsync();
        // Waits for the whole transition, so the card is still visible when the window is shown
        // from its hook.
        Visible = false;
    }

    /// <summary>The confetti leaves the card, which fades long before it has fallen.</summary>
    void Burst()
    {
        var confetti = _graphFullScreenEffect;
        // Moved to the card's parent at the same place on screen, so hiding the card does not hide
        // the confetti. The parent must therefore exist when the hook fires.
        UiToolkitUtils.AddChildWithWorldPosition(Parent!, confetti);
        Start(() => confetti.Flash(StageEffects + "Effect_xingxingbaozha.prefab"));
        // Outside the card the graph is no longer disposed with it, so it disposes of itself after
        // three seconds. The burst can thus play only once for each card.
        Tween.Wait(BurstLasts, confetti.Dispose).SetTarget(confetti);
        SEManager.Instance.Play(SoundEffect.UnlockWindow);
    }
}
