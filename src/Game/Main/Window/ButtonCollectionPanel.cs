/*
 * Builds a drop-down menu of buttons and animates it open and shut over a dimming mask. The
 * buttons are made at the first Show, or when the lucky spin is unlocked, and are kept for later
 * openings. Each button runs its work to the end and then hides the menu. Showing and hiding share
 * Grow, which blocks touches while the size changes.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.GameSetting.UI;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Player.Profile;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Main.UI;

/// <summary>The small menu of the top bar. It closes once a button has done its work.</summary>
public sealed class ButtonCollectionPanel : AbstractUIComponent
{
    const float MoveTime = 0.13f;
    const float Dimmed = 0.5f;
    const float Border = 70;   // above and below the buttons together

    static readonly Vector2 SpinBadgeOffset = new(-430, -5);

    [Child("Mask")] readonly Graph _blackMask = null!;
    [Child] readonly Button _btnClose = null!;
    [Child] readonly UIComponent _compButtonCollectionContent = null!;
    [Child("CompButtonCollectionContent/ListButton")] readonly List _listButton = null!;

    CommonAvatarItem? _compAvatar;
    RedPointNodeBase? _spinRedPoint;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _btnClose.Click.Add(Hide);
        Listen<GeneralEventDefine.UnlockEntry>(message =>
        {
            // The whole list is made again, because the new button belongs between the profile and
            // the support button.
            if (message.Id == SharedConsts.LuckySpinSystemId) InitializeUI();
        });
        Listen<LuckySpinEventDefine.LuckySpinUpdatePlayCnt>(_ => _spinRedPoint?.Notify());
        Listen<UserEventDefine.PlayerAvatarChanged>(_ => RefreshAvatar());
        Listen<UserEventDefine.PlayerFrameChanged>(_ => RefreshAvatar());
    }

    void InitializeUI()
    {
        // The old buttons are disposed, and the avatar field is then pointed at the new profile
        // button.
        _listButton.RemoveAll(dispose: true);
        _compAvatar = AddButton("BtnProfile", PersonalInformationWindow.OpenOwn).Child<CommonAvatarItem>("CompAvatar");
        RefreshAvatar();
        if (LuckySpinProfile.Current.IsUnLock) AddLuckySpinButton();
        if (SharedConsts.SupportAddress.Length > 0) AddButton("BtnSupport", WriteToSupport);
        // The settings button is the last one, so it has no line beneath it.
        AddButton("BtnSettings", UISystem.Open<GameSettingWindow>).Child("ImageLine")!.Visible = false;
        // Three buttons of height 100 with a gap of 10 give 70 + 300 + 20 = 390.
        _compButtonCollectionContent.Height =
            Border + _listButton.Children.Sum(button => button.Height) + _listButton.Gap.Y * (_listButton.Count - 1);
    }

    void AddLuckySpinButton()
    {
        var button = AddButton(
            "BtnLuckySpin", () => UISystem.Open(nameof(LuckySpinWindow), new LuckySpinWindowData { Type = LuckySpinType.General }));
        _spinRedPoint = RedPointEventSystem.Instance.Init(
            RedPointEventType.ButtonCollection_LuckySpin, button, RedPointType.Amount, SpinBadgeOffset.X, SpinBadgeOffset.Y);
        _spinRedPoint?.Notify();
    }

    /// <summary>
    /// The menu hides only after the work's task has completed; if the work throws, the hiding is
    /// not reached.
    /// </summary>
    UIComponent AddButton(string name, Func<Task> work)
    {
        var button = _listButton.AddItem("ui://MainWindowPackage/" + name)!;
        button.Click.Add(() => Start(async () =>
        {
            await work();
            await Hide(immediatelyHideMask: true);
        }));
        return button;
    }

    static Task WriteToSupport()
    {
        SocialUtils.SendMail(SharedConsts.SupportAddress);
        return Task.CompletedTask;
    }

    /// <summary>
    /// The avatar events can arrive before the menu has been built, when there is no avatar to
    /// refresh.
    /// </summary>
    void RefreshAvatar() => _compAvatar?.SetAvatarDirection(isFlipX: true).SetSelfAvatar().SetSelfAvatarFrame(hideDefaultFrame: true);

    public void Show() => Start(() =>
    {
        if (_listButton.Count == 0) InitializeUI();
        Visible = true;
        return Grow(0, 1, Dimmed);
    });

    public void Hide() => Start(() => Hide(immediatelyHideMask: false));

    async Task Hide(bool immediatelyHideMask)
    {
        // With 0 the mask is clear from the first step, while the buttons still shrink over
        // whatever the work has opened.
        await Grow(1, 0, immediatelyHideMask ? 0 : Dimmed);
        // Comes after the shrinking, which would otherwise not be seen.
        Visible = false;
    }

    /// <param name="dimmed">The mask's alpha while the menu has its full size.</param>
    async Task Grow(float from, float to, float dimmed)
    {
        // Held until the method ends, even by an exception, so a tap cannot start a second
        // animation halfway.
        using var block = UITouchController.Block(this);
        // Sets the starting size at once, so the menu does not flash up in its former size before
        // the tween's first step.
        Apply(from);
        await Tween.Value(from, to, MoveTime, Apply).SetTarget(this);

        void Apply(float size)
        {
            _compButtonCollectionContent.Scale = new(size);
            // The mask follows the size: at half size and a dimming of 0.5 its alpha is 0.25.
            _blackMask.Alpha = dimmed * size;
        }
    }
}
