/*
 * Slides a bar of amounts in from above the screen and out again, and fills it with pooled
 * entries. SetData swaps the entries and, when there are some, ends in RefreshUI, which fits the
 * width and records the rest position. Show slides to that position and Hide away from it.
 */
namespace Torvik.Quenbar.UI;

public enum HudAlignType { Left = 0, Right = 1, Center = 2 }

public enum ShowAnimType { None = 0, TopEntry = 1 }

public enum HideAnimType { None = 0, TopExit = 1 }

/// <summary>Something that waits above the screen's upper edge and slides in.</summary>
public class CommonHudContentAnimation : UIComponent
{
    const float DefaultTime = 0.2f;
    const float AdditionalOffset = 10;

    Vector2 _sourcePos;

    public float SourcePosY => _sourcePos.Y;

    /// <summary>
    /// A height of 80 gives -90, so the lower edge waits 10 above zero.
    /// </summary>
    float AwayY => -AdditionalOffset - Height;

    /// <summary>Where it rests from now on.</summary>
    public void RecordInitialPosition() => _sourcePos = Position;

    public virtual void ImmediatelyRefreshAllConsumablesHud() { }

    public void Show(
        ShowAnimType type = ShowAnimType.TopEntry, bool showLatestData = true, bool resetStartPos = true, float animTime = DefaultTime,
        Action? complete = null)
    {
        // A hide still under way would otherwise end by making the bar invisible again.
        Game.Current.Tweens.Kill(this);
        if (showLatestData) ImmediatelyRefreshAllConsumablesHud();
        Visible = true;
        if (type == ShowAnimType.None) { Position = _sourcePos; return; }
        // Without the reset the slide starts at the current Y, so a half-finished hide turns round
        // where it is.
        if (resetStartPos) Y = AwayY;
        Slide(_sourcePos.Y, animTime, complete);
    }

    public void Hide(
        HideAnimType type = HideAnimType.TopExit, bool resetStartPos = true, float animTime = DefaultTime, Action? complete = null)
    {
        Game.Current.Tweens.Kill(this);
        if (type == HideAnimType.None) { Visible = false; return; }
        if (resetStartPos) Y = _sourcePos.Y;
        Slide(AwayY, animTime, () =>
        {
            Visible = false;
            complete?.Invoke();
        });
    }

    void Slide(float to, float time, Action? complete) => Tween.Value(Y, to, time, y => Y = y).SetTarget(this).OnComplete(complete);
}

/// <summary>The bar with gold, diamonds and trophies. Its authored data names the side that it keeps to.</summary>
public sealed class CommonHudListContent : CommonHudContentAnimation
{
    const string ConsumablesHudItemUrl = "ui://CommonHudPackage/BtnConsumablesHudItem";
    const string ExpHudItemUrl = "ui://CommonHudPackage/BtnExpHudItem";
    const float EmptyWidth = 200;

    readonly List<HudItemBase> _hudItems = [];
    [Child] readonly List _listHud = null!;

    /// <summary>
    /// Names must match in case; missing or unknown data gives Center.
    /// </summary>
    HudAlignType Align => Enum.TryParse<HudAlignType>(CustomData, out var align) ? align : HudAlignType.Center;

    public void SetData(IReadOnlyList<HudItemType>? hudItemTypes)
    {
        // Entries go back to the list's pool, so they must stop listening before the bar forgets
        // them.
        foreach (var item in _hudItems) item.UnRegisterEvents();
        _listHud.ReturnAll();
        _hudItems.Clear();
        if (hudItemTypes is not { Count: > 0 }) return;
        foreach (var type in hudItemTypes)
        {
            if (_listHud.AddItem(type == HudItemType.Exp ? ExpHudItemUrl : ConsumablesHudItemUrl) is not HudItemBase item) continue;
            item.Initialize(type);
            _hudItems.Add(item);
        }
        RefreshUI();
    }

    /// <summary>As wide as its entries, and on its side of where it was.</summary>
    public void RefreshUI()
    {
        // Gaps lie only between entries: three of 100 with a gap of 10 make 320.
        var width = _hudItems.Count == 0 ? EmptyWidth : _hudItems.Sum(item => item.Width) + _listHud.Gap.X * (_hudItems.Count - 1);
        var growth = width - Width;
        Width = width;
        // Growing from 200 to 260 moves X by 0 for Left, -60 for Right and -30 for Center.
        X -= Align switch { HudAlignType.Left => 0, HudAlignType.Right => growth, _ => growth / 2 };
        _listHud.Width = width;
        _listHud.LayOut();
        // Takes the current Y too, so a call during a slide would make a point on the way the new
        // rest position.
        RecordInitialPosition();
    }

    public void SetHudBg(string url)
    {
        // Reaches only the present entries, so it belongs after SetData.
        foreach (var item in _hudItems) item.SetBg(url);
    }

    public HudItemBase? GetHudItem(HudItemType hudItemType) => _hudItems.Find(item => item.HudItemType == hudItemType);

    public override void ImmediatelyRefreshAllConsumablesHud()
    {
        foreach (var item in _hudItems) item.ChangeDisplayToProfileData(isPlayChangeAnim: false);
    }
}
