/*
 * Offers the three chefs in RoleIds and writes the choice to the save only when the window closes.
 * Initialize adds one CharacterItem per id and selects the default chef; a tap on another item
 * comes back through its callback to Select. Select stores the entry in _selected, marks the list
 * and rebuilds the large figure. CloseWindow then saves whatever Select stored last, chef and
 * avatar together.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Identity;

namespace Torvik.Quenbar.Player.Profile;

public sealed class QuickChoseCharacterWindowData
{
    public Action? CloseCallBack;
}

/// <summary>A new player picks one of three chefs, and gets that chef's avatar too.</summary>
public sealed class QuickChoseCharacterWindow : UIWindowView, IClosableWindow
{
    const int DefaultRoleId = FirstItems.Role;
    /// <summary>
    /// 80 / 255 is about 0.31, so the tint starts near 0.69 and reaches full brightness after half
    /// a second.
    /// </summary>
    const float DarkenedBy = 80 / 255f, BrightenTime = 0.5f;

    static readonly int[] RoleIds = [DefaultRoleId, 1201001, 1201002];

    [Child("CompPanel/TitleLoop")] readonly Transition _titleLoop = null!;
    [Child("CompPanel/BtnChoose")] readonly Button _btnChoose = null!;
    [Child("CompPanel/List")] readonly List _list = null!;
    [Child("CompPanel/TextName")] readonly Text _textName = null!;
    [Child("CompPanel/CharacterItem")] readonly CommonRoleItem _roleItem = null!;

    Action? _closeCallBack;
    SceneObject? _selectEffect;
    Tween? _tint;
    /// <summary>
    /// Set before Select first waits, so closing while a figure is still being made saves the chef
    /// tapped last.
    /// </summary>
    RoleEntry _selected = null!;

    public override async Task Initialize<T>(T data)
    {
        _closeCallBack = DataAs<QuickChoseCharacterWindowData>(data)?.CloseCallBack;
        _titleLoop.Play(times: -1);
        _btnChoose.Click.Add(CloseWindow);
        _selectEffect = await _roleItem.SetShadowActiveStatus(false).CreateEffect();
        foreach (var id in RoleIds) ((CharacterItem)_list.AddItem()!).InitializeUI(id, item => Start(() => Select(item.CharacterId)));
        await Select(DefaultRoleId);
    }

    /// <summary>The chef comes in darkened and brightens.</summary>
    async Task Select(int roleId)
    {
        _selected = GameConfig.Current.Get<RoleConfig>().QueryById(roleId)!;
        _textName.Value = _selected.NameText ?? "";
        foreach (var item in _list.Children.Cast<CharacterItem>()) item.SetSelectStatus(item.CharacterId == roleId);
        // Hidden while the figure is replaced. It comes back only at the end, so it stays off when
        // no figure or animator results.
        _selectEffect?.IsActive = false;
        // The running tween still colours the previous chef's animator, so it ends before the next
        // figure is made.
        _tint?.Kill();
        if (await _roleItem.CreateRole(roleId, isShowExpansionAnim: true) == null || _roleItem.RoleAnimator is not { } chef) return;
        _tint = Tween.Value(1 - DarkenedBy, 1, BrightenTime, chef.SetColorWithSourceAlpha).SetEase(Ease.Linear).SetTarget(this);
        _selectEffect?.IsActive = true;
    }

    /// <summary>The back key chooses too.</summary>
    public void CloseWindow()
    {
        // A second call would save again and run the callback twice.
        if (IsClose) return;
        var save = GameSave.Current;
        save.Get<RoleProfile>().AddRole(_selected.Id);
        save.Get<PlayerProfile>().SetRoleId(_selected.Id);
        save.Get<AvatarProfile>().AddAvatar(_selected.AvatarId);
        save.Get<PlayerProfile>().SetAvatarId(_selected.AvatarId);
        Close();
        _closeCallBack?.Invoke();
    }
}

/// <summary>One of the chefs on offer.</summary>
public sealed class CharacterItem : Button
{
    [Child] readonly Controller _status = null!;
    [Child("CompLoader/Loader")] readonly Loader _loader = null!;
    [Child("CompLoader/Expansion")] readonly Transition _expansion = null!;
    [Child("CompLoader/Reduce")] readonly Transition _reduce = null!;

    bool _isSelected;

    public int CharacterId { get; private set; }

    public void InitializeUI(int characterId, Action<CharacterItem> selectAction)
    {
        CharacterId = characterId;
        _loader.Url = $"ui://RolePackage/role_{characterId}";
        Click.Add(() =>
        {
            // A tap on the chef already selected is ignored, so the figure is not rebuilt for
            // nothing.
            if (!_isSelected) selectAction(this);
        });
    }

    /// <summary>
    /// Select calls this on every item. The opposite transition is stopped where it stands before
    /// the wanted one starts, so the two do not pull against each other.
    /// </summary>
    public void SetSelectStatus(bool selected)
    {
        _isSelected = selected;
        _status.Page = selected ? "Select" : "Normal";
        (selected ? _reduce : _expansion).Stop(complete: false);
        (selected ? _expansion : _reduce).Play();
    }
}
