/*
 * Shows the linked account and, if the link earned a reward, grants it while the player leaves.
 * Initialize fills the view and ties both buttons to CloseWindow, which closes at once or goes
 * through RewardAndClose first. OnHide then runs CloseCallBack, on which LoginDelegate waits
 * before it goes on.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Server;

public enum LoginType { Platform = 0 }

public sealed class ConnectToThirdPlatformWindowData
{
    public LoginType LoginType { get; init; }

    /// <summary>The first link is rewarded when the player leaves the window.</summary>
    public bool IsHaveReward { get; init; }

    /// <summary>Called when the window has gone.</summary>
    public Action? CloseCallBack { get; init; }
}

/// <summary>Tells that the game is now linked to an account of the player's system.</summary>
public sealed class ConnectToThirdPlatformWindow : UIWindowView, IClosableWindow
{
    const float CountingTime = 0.4f;

    [Child("CompHudListContent")] readonly CommonHudListContent _hudListContent = null!;
    [Child("CompConnectToTarget/BtnContinue")] readonly Button _btnContinue = null!;
    [Child("CompConnectToTarget/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompConnectToTarget/TextReward")] readonly Text _textReward = null!;
    [Child("CompConnectToTarget/LoginType")] readonly Controller _loginType = null!;
    [Child("CompConnectToTarget/Reward")] readonly Controller _reward = null!;

    ConnectToThirdPlatformWindowData _data = null!;
    bool _isLeaving;

    public override Task Initialize<T>(T data)
    {
        // Missing data becomes the defaults: no reward and no callback.
        InitData(DataAs<ConnectToThirdPlatformWindowData>(data) ?? new());
        _hudListContent.SetData([HudItemType.Diamond]);
        _hudListContent.RecordInitialPosition();
        // Hidden from the start, but only after its position was recorded; RewardAndClose shows it
        // again.
        _hudListContent.Hide(HideAnimType.None);
        _loginType.Page = _data.LoginType.ToString();
        _reward.Page = _data.IsHaveReward ? "Shown" : "None";
        // Reads the first entry, so the reward list must not be empty; 50 diamonds show as "+50".
        _textReward.Value = $"+{LoginUtils.GetFirstLoginReward()[0].Amount}";
        _btnContinue.Click.Add(CloseWindow);
        _btnClose.Click.Add(CloseWindow);
        return Task.CompletedTask;
    }

    public void InitData(ConnectToThirdPlatformWindowData data) => _data = data;

    public void CloseWindow()
    {
        // The window stays open while the counters run, and a second press in that time would
        // grant the reward again.
        if (_isLeaving) return;
        _isLeaving = true;
        if (_data.IsHaveReward) Start(RewardAndClose);
        else Close();
    }

    public override void OnHide()
    {
        var hasGone = IsClose;   // else another window only covers it
        base.OnHide();
        if (hasGone) _data.CloseCallBack?.Invoke();
    }

    async Task RewardAndClose()
    {
        try
        {
            Log.Info("登录完成 开始给与奖励");
            using var _ = UITouchController.Block(this);
            _hudListContent.Show();
            foreach (var reward in LoginUtils.GetFirstLoginReward())
            {
                Log.Info($"登录完成 奖励落包 id = {reward.Id}, count = {reward.Amount}");
                reward.OnRewarded(nameof(ConnectToThirdPlatformWindow));
                GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(reward.Id);   // nothing flies: the counters follow at once
            }
            // Stored before the delay, so that the reward does not depend on the wait coming to
            // its end.
            GameSave.StoreCacheFile(true);
            await Clock.Game.Delay(CountingTime, this);
            // The finally closes the window also when a step above throws; otherwise CloseCallBack
            // would not run and whoever awaits it would hang.
            _hudListContent.Hide();
        }
        finally { Close(); }
    }
}
