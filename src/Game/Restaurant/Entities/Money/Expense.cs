using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>
/// Money that a guest has left on the table: a finger that sweeps over it collects it, and until it is gone nobody else
/// can sit there. It ends once, collected or stolen.
/// </summary>
public sealed class Expense : SceneComponent
{
    const int BoundaryValue = 20;
    const float ThiefWaitTime = 3;
    const int SmallPile = 3;
    const int BigPile = 4;

    /// <summary>World units between two points of a quick sweep that are looked at.</summary>
    const float SweepStep = 0.3f;

    public SceneObject? GetEffect;

    /// <summary>Glitters while the money waits.</summary>
    public SceneObject? IdleEffect;

    public Figure SkeletonAnim = null!;
    public Label TextTipPrice = null!;
    public SceneObject TransTipPrice = null!;

    /// <summary>Holds the number that flies up when the money is collected.</summary>
    public SceneObject TextPrice = null!;

    /// <summary>A hand that shows a new player what to do.</summary>
    public SceneObject? HandAnim;

    Action<Expense> _callback = static _ => { };
    CustomerSeatEntry _seat = null!;
    TapArea? _area;
    Tween? _tweener;
    float _waitTime;
    bool _isHaveThief;

    /// <summary>Whose guest left it, then who collected it.</summary>
    public PlayerType PlayerType { get; private set; }

    public float OrdersPrice { get; }

    public float Tips { get; private set; }

    /// <summary>Collected or lost.</summary>
    public bool IsGet { get; private set; }

    public bool IsBigMoney { get; private set; }

    /// <summary>The thief has his hands on it: fingers come too late.</summary>
    public bool IsReserved { get; set; }

    public int SeatIndex => _seat.Index;

    /// <summary>No thief is on his way to it, and it has lain for a while.</summary>
    public bool IsCanBeThiefTarget => !_isHaveThief && _waitTime >= ThiefWaitTime;

    public void Init(ExpenseData expenseData, Action<Expense> createThiefFunc, Action<Expense> callback)
    {
        Log.Verbose($"--------Create Expense ordersPrice {expenseData.Gold},tips {expenseData.Tips}");
        _seat = expenseData.Seat;
        Tips = expenseData.Tips;
        PlayerType = expenseData.PlayerType;
        _callback = callback;
        _waitTime = 0;
        IsBigMoney = Tips >= BoundaryValue;
        var pile = IsBigMoney ? BigPile : SmallPile;
        IdleEffect.TrySetActive(false);
        GetEffect.TrySetActive(false);
        SkeletonAnim.Play($"show{pile}", loop: false, completed: () =>
        {
            SkeletonAnim.Play($"idle{pile}");
            if (!IsGet) IdleEffect.TrySetActive(true);
        });
        TextTipPrice.Text = $"{MathF.Ceiling(Tips)}";
        TransTipPrice.IsActive = Tips > 0;
        TextPrice.IsActive = false;
        SEManager.Instance.Play(SoundEffect.GoldBubble);
        _tweener = Tween.Wait(LevelManager.Instance?.ThiefAppears ?? 0, () => createThiefFunc(this))
            .WithLevel(this);
    }

    /// <summary>Each frame in which the level runs.</summary>
    public void Tick(bool coinMagnet)
    {
        if (coinMagnet) GetExpense(PlayerType.Player);
        else _waitTime += Clock.Game.Delta;
    }

    public void GetExpense(PlayerType playerType)
    {
        if (IsGet) return;
        PlayerType = playerType;
        IsGet = true;
        SetTips(false);
        HidePile();
        GetEffect.TrySetActive(true);
        _seat.Release();
        _callback(this);
        SEManager.Instance.Play(SoundEffect.GetExpense);
        LevelEventDefine.ExpenseCharged.SendEventMessage(this);
        ShowTextTip();
        _tweener?.Kill();
    }

    /// <summary>The thief has it.</summary>
    public void LoseExpense()
    {
        if (IsGet) return;
        IsGet = true;
        HidePile();
        _seat.Release();
        _callback(this);
        Object.Destroy();
    }

    public void TargetedByThief() => _isHaveThief = true;

    /// <summary>Shows the hand, or ends it for good.</summary>
    public void SetTips(bool active)
    {
        if (HandAnim == null) return;
        HandAnim.IsActive = active;
        if (active) return;
        HandAnim.Destroy();
        HandAnim = null;
    }

    protected override void OnCreate()
    {
        _area = Object.GetInChildren<TapArea>(evenInactive: true);
        Game.Current.Pointers.Down += Enter;
        Game.Current.Pointers.Moved += Enter;
    }

    /// <summary>A mouse needs no button for it.</summary>
    protected override void OnUpdate()
    {
        var pointers = Game.Current.Pointers;
        if (!IsGet && pointers.Fingers.Count == 0 && !pointers.IsHoverOverUi) Touch(Camera.ToWorld(pointers.HoverPlace));
    }

    protected override void OnDestroy()
    {
        Game.Current.Pointers.Down -= Enter;
        Game.Current.Pointers.Moved -= Enter;
        _tweener?.Kill();
    }

    /// <summary>A quick finger is farther along in the next frame, so its whole way counts.</summary>
    void Enter(Finger finger)
    {
        if (IsGet || finger.IsOverUi) return;
        var (to, from) = (finger.World, Camera.ToWorld(finger.Place - finger.Step));
        var steps = (int)MathF.Ceiling(Vector3.Distance(from, to) / SweepStep);
        for (var i = 0; i <= steps && !IsGet; i++) Touch(steps == 0 ? to : Vector3.Lerp(from, to, i / (float)steps));
    }

    void Touch(Vector3 place)
    {
        if (IsReserved || PlayerType != PlayerType.Player || LevelManager.Instance?.IsRunning != true) return;
        if (Game.Current.Pointers.IsEnabled && _area?.Contains(place) == true) GetExpense(PlayerType.Player);
    }

    void HidePile()
    {
        SkeletonAnim.Object.IsActive = false;
        IdleEffect.TrySetActive(false);
        TransTipPrice.IsActive = false;
    }

    void ShowTextTip()
    {
        if (TextPrice.Find("TipPrice") is not { } price) { Object.Destroy(); return; }
        if (price.Get<Label>() is { } label) label.Text = $"+{MathF.Ceiling(Tips)}";
        TextPrice.IsActive = Tips > 0;
        PlayAnimation(price, () => Object.Destroy());
    }

    /// <summary>Springs up, rises and fades.</summary>
    static void PlayAnimation(SceneObject target, Action complete)
    {
        const float Rise = 1.2f;
        var floor = target.Position;
        target.Alpha = 0;
        target.Scale = Vector3.Zero;
        Tween Grow(float from, float to, float seconds) => Tween.Value(from, to, seconds, scale => target.Scale = new(scale));
        new Sequence().Append(Grow(0, 1.2f, 0.4f)).Insert(0, Tween.Value(0f, 1f, 0.2f, alpha => target.Alpha = alpha))
            .Insert(0.4f, Grow(1.2f, 0.9f, 0.1f)).Append(Grow(0.9f, 1, 0.1f))
            .Append(Tween.Value(0f, Rise, 0.4f, y => target.Position = floor + new Vector3(0, y, 0)))
            .Append(Tween.Value(1f, 0f, 0.2f, alpha => target.Alpha = alpha)).AppendInterval(0.1f)
            .SetEase(Ease.Linear).SetTarget(target).OnComplete(complete);
    }
}
