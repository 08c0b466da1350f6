/*
 * Plays the score bars of a duel and then the title for its win, loss or tie.
 * RestaurantPvpResultContent prepares both from the duel's runtime data and later runs them
 * strictly in turn, with a callback for its caller in between. InitializeUI has to finish before
 * PlayAnimation, since it stores the result that picks the title's sound and animation.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>The two bars, and the word that their collision decides.</summary>
public sealed class RestaurantPvpResultContent : UIComponent
{
    [Child("CompScoreProgressBar")] readonly RestaurantPvpResultScoreProgressBar _scoreProgressBar = null!;
    [Child("CompResultTitle")] readonly RestaurantPvpResultTitle _resultTitle = null!;
    [Child("Show")] readonly Transition _showAnim = null!;
    [Child("HideScoreDetail")] readonly Transition _hideScoreDetailAnim = null!;

    public Task InitializeUI(RestaurantPvpRuntimeData duel) => Task.WhenAll(
        _scoreProgressBar.InitializeUI(duel.SelfPlayerScore, duel.OpponentPlayerScore),
        _resultTitle.InitializeUI(duel.PKResult));

    /// <summary>
    /// The callback comes after the collision and before the title, so whatever it starts runs
    /// together with the title. Null skips it.
    /// </summary>
    public async Task PlayAnimation(Action? onShowResult)
    {
        Visible = true;
        await _showAnim.PlayAsync();
        await this.Wait(0.2);
        await _scoreProgressBar.PlayAnimation();
        onShowResult?.Invoke();
        await _resultTitle.PlayAnimation();
    }

    /// <summary>
    /// The rows vanish at once; the returned task lasts as long as the transition.
    /// </summary>
    public Task PlayHideScoreDetailAnimation()
    {
        _scoreProgressBar.HideScoreDetail();
        return _hideScoreDetailAnim.PlayAsync();
    }
}

public sealed class RestaurantPvpResultTitle : UIComponent
{
    const float SongFalls = 0.4f;

    [Child("Result")] readonly Controller _resultController = null!;
    [Child] readonly Loader _loaderResult = null!;
    [Child("ShowWin")] readonly Transition _showWinAnim = null!;
    [Child("ShowNotWin")] readonly Transition _showNotWinAnim = null!;

    RestaurantPvpResult _result;

    public async Task InitializeUI(RestaurantPvpResult result)
    {
        _result = result;
        _resultController.Page = $"{result}";
        var package = $"RestaurantPvpResult{result}Package";
        var picture = result switch
        {
            RestaurantPvpResult.Win => "victory_default",
            RestaurantPvpResult.Fail => "fail_default",
            _ => "tie_default",
        };
        // The picture's url points into this package, so the package is awaited first. A win loads
        // RestaurantPvpResultWinPackage and takes victory_default from it.
        await UiToolkitUtils.AddPackage(RestaurantPvpMainView.PackageFolder, package);
        _loaderResult.Url = $"ui://{package}/{picture}";
    }

    /// <summary>
    /// The transitions are started but not awaited: the fixed waits, 1 second for a win and 0.2
    /// otherwise, decide when the caller goes on. A tie takes the same branch as a loss.
    /// </summary>
    public async Task PlayAnimation()
    {
        Visible = true;
        if (_result == RestaurantPvpResult.Win)
        {
            BGMManager.Instance.DieAway(SongFalls);   // the fanfare is music too
            SEManager.Instance.Play(SoundEffect.PvpWin);
            SEManager.Instance.Play(SoundEffect.PvpVictory);
            _showWinAnim.Play();
            await this.Wait(1);
        }
        else
        {
            SEManager.Instance.Play(SoundEffect.PvpFail);
            _showNotWinAnim.Play();
            await this.Wait(0.2);
        }
    }
}
