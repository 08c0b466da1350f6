using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A booster in the bar. A tap uses one; whoever carries it out spends it, so that none is lost on nobody.</summary>
public sealed partial class OperatingSpaceShortcutItem : Button
{
    const float CLICK_INTERVAL = 0.2f;

    /// <summary>Steps of the tutorial in which a booster works while the level waits.</summary>
    static readonly int[] GuidesWithBooster = [32000321, 32000401, 32000402, 32000411];

    double _lastClickTime = -1;
    ShortcutPropUsingInfo? _usingInfo;

    [Child] readonly Image _countDown = null!;
    [Child("State")] readonly Controller _ctr = null!;
    [Child("Icon")] readonly Loader _loaderIcon = null!;
    [Child] readonly Text _textCount = null!;
    [Child] readonly Text _textReamingTime = null!;

    public enum StateType { UnActive, Active, UseUp, Infinity }

    public StateType State { get; private set; }

    public ShortcutPropEntry Entry { get; private set; } = null!;

    public int Id => Entry.Id;

    /// <summary>How many the player has.</summary>
    public new int Count => Profile.GetPropCount(Id);

    static PersistenceProfile Profile => GameSave.Current.Get<PersistenceProfile>();

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Data = ButtonSounds.Silent;   // it sounds only when it helps
        Click.Add(_ => OnClick());
    }

    public void Initialize(ShortcutPropEntry entry)
    {
        Entry = entry;
        _countDown.Amount = 0;
        _loaderIcon.Url = entry.IconUrl;
        RefreshUI();
        StopListening();
        Listen<UserEventDefine.ShortcutPropCountChanged>(_ => RefreshUI());
        Listen<LevelEventDefine.LevelUpdate>(message => UpdateReamingTime(message.IntervalTime));
        Listen<GuideEventDefine.TriggerBegin>(message => CheckTurnToInfinity(message.Id));
    }

    public void RefreshUI()
    {
        if (State == StateType.Infinity) return;
        ChangeState(Count < 1 ? StateType.UseUp : StateType.Active);
        _textCount.Value = Count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>No booster of this slot is still at work.</summary>
    public bool CanClick() => _usingInfo is not { ReamingTime: > 0 };

    public void OnClick()
    {
        if (Entry == null || (LevelManager.Instance?.IsRunning != true && !CanActiveInGuide())) return;
        if (Clock.Game.Now <= _lastClickTime || !CanClick()) return;
        _lastClickTime = Clock.Game.Now + CLICK_INTERVAL;
        var count = Count;
        if (count > 0 || State == StateType.Infinity)
        {
            Use();
            if (Count != count)
                SEManager.Instance.Play(
                    Entry.EffectType == ShortcutPropEffectType.EnergyAgent
                        ? SoundEffect.UseEnergyAgentShortcutProp
                        : SoundEffect.UseShortcutProp);
            RefreshUI();
        }
        else ShowNoneLeft();
    }

    void ShowNoneLeft()
    {
        SEManager.Instance.Play(SoundEffect.ClickButton);
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString("BOOSTER_NONE_LEFT", Entry.NameText));
    }

    static bool CanActiveInGuide() => GuideManager.Instance.CurrentEntry is { } guide && GuidesWithBooster.Contains(guide.Id);

    /// <summary>Some steps of the tutorial hand the booster out for nothing.</summary>
    void CheckTurnToInfinity(int guideId)
    {
        if (PersistenceProfile.FreePropOfGuide(guideId) == Id) ChangeState(StateType.Infinity);
    }

    void ChangeState(StateType state)
    {
        State = state;
        _ctr.Page = state.ToString();
    }
}
