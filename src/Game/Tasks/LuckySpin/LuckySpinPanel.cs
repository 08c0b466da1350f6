using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>One kind of the lucky spin: its title and its wheel.</summary>
public abstract class LuckySpinPanel(LuckySpinType spinType) : UIComponent
{
    const float LightsTime = 1;
    const float TurnTime = 1.7f;

    [Child] readonly LuckySpinWheel _compWheelContent = null!;

    public virtual void Initialize() =>
        _compWheelContent.Initialize(GameConfig.Current.Get<LuckySpinConfig>().GetLuckySpinEntrysByType(spinType));

    /// <summary>
    /// The prize is drawn from the rows that the wheel shows. It is booked together with the play before the wheel moves, so
    /// closing the game neither loses it nor gives another try.
    /// </summary>
    protected async Task StartPlay()
    {
        var wheel = _compWheelContent;
        var rotation = wheel.GetCurRewardContentRotation();
        if (LuckySpinProfile.GetRandomRewardEntry(wheel.Entrys, rotation, out var angle) is not { } entry)
        {
            LuckySpinEventDefine.LuckySpinUpdatePlayCnt.SendEventMessage(spinType);   // frees the buttons; the play is kept
            return;
        }
        using var block = UITouchController.Block(this);
        var reward = new RewardItem(entry.Reward.Id, entry.Reward.Amount, wheel.GetType().Name);
        Began?.Invoke();
        LuckySpinProfile.Current.UsePlayCnt(spinType, 1);
        RewardHelperNew.OnRewardNotDisplay([reward], nameof(LuckySpinWindow));
        wheel.PlayLightWork();
        await Clock.Game.Delay(LightsTime, this);
        await wheel.PlayLotteryDrawAnimation(rotation, angle, TurnTime);
        LuckySpinEventDefine.LuckySpinGetReward.SendEventMessage(spinType, reward, wheel.GetRewardItemLoader(entry));
    }

    /// <summary>A spin has its prize, which is about to be booked.</summary>
    public event Action? Began;
}

public sealed class LuckySpinGeneral() : LuckySpinPanel(LuckySpinType.General)
{
    protected override void OnConstruct() => Listen<LuckySpinEventDefine.LuckySpinPlayGeneral>(_ => Start(StartPlay));
}

public sealed class LuckySpinSuper() : LuckySpinPanel(LuckySpinType.Super)
{
    const string TitleLight = "Assets/Game/Effect/Effect_biaotiguang/Prefab/Effect_biaotiguang.prefab";

    [Child("CompTitle/GraphTitle")] readonly Graph _graphTitle = null!;

    Task? _effectTitle;

    protected override void OnConstruct() => Listen<LuckySpinEventDefine.LuckySpinPlaySuper>(_ => Start(StartPlay));

    public override void Initialize()
    {
        Start(() => _effectTitle ??= UiToolkitUtils.CreateObjectToGraph(TitleLight, _graphTitle, 1));
        base.Initialize();
    }
}
