/*
 * Offers the store page and a way to write a suggestion, and records in PlayerBehaviorProfile that
 * it was shown and what the player chose. Closing goes through CloseWindow, which stores the tick
 * against further prompts and saves the profile.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.RateUs;

public sealed record RateUsParam(RateType OpenRateType);

/// <summary>Asks once for a rating or a suggestion. A game without a store page only asks for the suggestion.</summary>
public sealed class RateUsWindow : UIWindowView, IClosableWindow
{
    [Child("Panel/Store")] readonly Controller _store = null!;
    [Child("Panel/BtnClose")] readonly Button _btnClose = null!;
    [Child("Panel/BtnRate")] readonly Button _btnRate = null!;
    [Child("Panel/BtnLate")] readonly Button _btnSuggest = null!;
    [Child("Panel/BtnNotPromptAgain")] readonly Button _btnNotPromptAgain = null!;

    static PlayerBehaviorProfile Profile => GameSave.Current.Get<PlayerBehaviorProfile>();

    public override Task Initialize<T>(T data)
    {
        // Marked and saved on opening, so the prompt counts as shown whatever the player does
        // next. Missing data throws before anything is stored.
        Profile.SetOpenRateUsTag((DataAs<RateUsParam>(data) ?? throw new ArgumentNullException(nameof(data))).OpenRateType);
        Profile.SaveToFile();
        _store.Page = SharedConsts.StoreUrl.Length > 0 ? "Some" : "None";
        UiToolkitUtils.SetCloseBtnSoundEffect(_btnClose);
        _btnClose.Click.Add(CloseWindow);
        _btnRate.Click.Add(OnRate);
        // CloseWindow is the callback for a sent suggestion, so leaving without sending keeps this
        // window open.
        _btnSuggest.Click.Add(() => Start(() => UISystem.Open<SuggestionsWindow, SuggestionsParamer>(new(CloseWindow))));
        return Task.CompletedTask;
    }

    public void CloseWindow()
    {
        if (_btnNotPromptAgain.Selected) Profile.SetNotPromptAgainRateUs();
        Profile.SaveToFile();
        Close();
    }

    void OnRate()
    {
        // Without a connection the window stays open, so the player can try again.
        if (NetworkHelper.CheckNetError(isShowNetOffLineWindow: true)) return;
        if (LinkUtils.Open(SharedConsts.StoreUrl)) Profile.SetCanAutoRateUs();
        CloseWindow();
    }
}
