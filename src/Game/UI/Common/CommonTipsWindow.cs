namespace Torvik.Quenbar.UI;

public sealed class CommonTipsWindowData
{
    /// <summary>An empty one hides the ribbon.</summary>
    public string? Title { get; init; }

    public string? Tips { get; init; }

    public float TipsFixPosY { get; init; }

    /// <summary>Called when the window has shrunk away.</summary>
    public Action? CloseCallback { get; init; }

    public bool ShowConfirmButton { get; init; }

    public bool IsCloseImmediately { get; init; }

    /// <summary>Empty says OK.</summary>
    public string? ConfirmButtonTitle { get; init; }

    /// <summary>Called after the button has closed the window.</summary>
    public Action? ConfirmCallback { get; init; }

    /// <summary>Shows both buttons.</summary>
    public bool ShowQuitButton { get; init; }

    /// <summary>Empty says Cancel.</summary>
    public string? QuitButtonTitle { get; init; }

    public Action? QuitCallback { get; init; }

    /// <summary>Moves each button whose neighbour is shown.</summary>
    public float ButtonFixPosY { get; init; }

    public bool ReverseTwoButton { get; init; }

    /// <summary>Address of a round picture above the message.</summary>
    public string? Picture { get; init; }
}

/// <summary>Says something, or asks a question with up to two answers.</summary>
public sealed class CommonTipsWindow : UIWindowView, IClosableWindow
{
    public const string SadHost = "ui://CommonTipsWindowPackage/host-sad";

    enum Buttons { None, Confirm, Both, BothMirrored }

    /// <summary>Free above and below the message together, and the most that a long one adds to the plate.</summary>
    const float Air = 50, MostGrowth = 900;

    [Child] readonly UIComponent _compCommonTips = null!;
    [Child("CompCommonTips/ImageTitleBg")] readonly UIObject _imageTitleBg = null!;
    [Child("CompCommonTips/TextTitle")] readonly Text _textTitle = null!;
    [Child("CompCommonTips/TextTips")] readonly Text _textTips = null!;
    [Child("CompCommonTips/BtnConfirm")] readonly Button _btnConfirm = null!;
    [Child("CompCommonTips/BtnQuit")] readonly Button _btnQuit = null!;
    [Child("CompCommonTips/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompCommonTips/LoaderPicture")] readonly Loader _loaderPicture = null!;
    [Child("CompCommonTips/Status")] readonly Controller _status = null!;
    [Child("CompCommonTips/Picture")] readonly Controller _picture = null!;

    CommonTipsWindowData? _data;

    public override Task Initialize<T>(T data)
    {
        _data = DataAs<CommonTipsWindowData>(data);
        if (_data == null) Log.Error("通用提示界面参数错误 参数为空");
        Build(_data ?? new());
        return Task.CompletedTask;
    }

    void Build(CommonTipsWindowData data)
    {
        (_loaderPicture.Url, _picture.Page) = (data.Picture ?? "", data.Picture.IsNullOrEmpty() ? "None" : "Shown");
        _imageTitleBg.Visible = _textTitle.Visible = !data.Title.IsNullOrEmpty();
        _textTitle.Value = data.Title ?? "";
        _textTips.Visible = !data.Tips.IsNullOrEmpty();
        _textTips.Value = data.Tips ?? "";
        _btnConfirm.Title = TitleOr(data.ConfirmButtonTitle, "UPGRADE_BUTTON_OK");
        _btnQuit.Title = TitleOr(data.QuitButtonTitle, "RESTAURANT_PVP_BUTTON_CANCEL");
        _btnConfirm.Click.Set(() => Answer(data.ConfirmCallback));
        _btnQuit.Click.Set(() => Answer(data.QuitCallback));
        _btnClose.Click.Set(CloseWindow);
        _status.Index = (int)(data.ShowQuitButton ? data.ReverseTwoButton ? Buttons.BothMirrored : Buttons.Both
            : data.ShowConfirmButton ? Buttons.Confirm : Buttons.None);
        FitPlate();
        _textTips.Y += data.TipsFixPosY;
        if (data.ShowConfirmButton) _btnQuit.Y += data.ButtonFixPosY;
        if (data.ShowQuitButton) _btnConfirm.Y += data.ButtonFixPosY;
    }

    /// <summary>A long message makes the plate higher instead of its letters smaller.</summary>
    void FitPlate()
    {
        _textTips.Fit = TextFit.None;
        var growth = Math.Clamp(_textTips.TextHeight + Air - _textTips.Height, 0, MostGrowth);
        _textTips.Fit = TextFit.Shrink;
        _compCommonTips.Height += growth;
        _compCommonTips.Y -= growth / 2;
    }

    static string TitleOr(string? title, string key) => title.IsNullOrEmpty() ? StringUtils.GetLocalizedString(key)! : title;

    void Answer(Action? then)
    {
        if (IsClose) return;
        CloseWindow();
        then?.Invoke();
    }

    public void CloseWindow()
    {
        if (_data is { IsCloseImmediately: true }) CloseImmediately();
        else Close();
    }

    protected override void DoNormalHideAnimation() => Shrink(() =>
    {
        if (IsClose) _data?.CloseCallback?.Invoke();
        HideImmediately();
    });
}
