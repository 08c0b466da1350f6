/*
 * Edits name, texts, badge, entry requirement and two switches of a team, and sends them as a
 * create or an update request. Initialize binds the controls, fills them from the current team or
 * from defaults, and starts listening. The form's values live in the controls themselves, except
 * badge and requirement, which have fields; ReadForm gathers them all when a button is tapped.
 * Both buttons go through the word check and then Send, which lets one request run at a time. Only
 * founding costs currency, and it is taken after the server has agreed.
 */
using System.Globalization;
using System.Text;
using Torvik.Quenbar.Common.Words;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Team.Model;

namespace Torvik.Quenbar.Team.UI;

/// <summary>One form that founds a team or, for a player who has one, changes it.</summary>
public sealed class EditTeamWindow : UIWindowView, IClosableWindow
{
    /// <summary>
    /// Limit for the drawn width of the name, which OnInputValueChange enforces on top of the
    /// character limit, as wide letters fill the field sooner than narrow ones.
    /// </summary>
    const float WidestName = 420;
    const float TallestText = 135;
    /// <summary>
    /// From this requirement upwards a step is 200 trophies, below it 100.
    /// </summary>
    const int CoarseStepsFrom = 1000;

    [Child("CompPanel/Ground/title")] readonly Text _title = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;
    [Child("CompPanel/BtnEditBadge")] readonly Button _btnEditBadge = null!;
    [Child("CompPanel/BtnEditBadge/CompBadge")] readonly BadgeItem _badgeItem = null!;
    [Child("CompPanel/BtnRandomName")] readonly Button _btnRandomName = null!;
    [Child("CompPanel/InputTeamName")] readonly TextInput _inputTeamName = null!;
    [Child("CompPanel/InputDescription")] readonly TextInput _inputDescription = null!;
    [Child("CompPanel/InputWelcomeMessage")] readonly TextInput _inputWelcomeMessage = null!;
    [Child("CompPanel/CompCommonTips")] readonly CompCommonTips _compCommonTips = null!;
    [Child("CompPanel/BtnPrivateSwitch")] readonly Button _btnPrivateSwitch = null!;
    [Child("CompPanel/BtnAutoRemoveSwitch")] readonly Button _btnAutoRemoveSwitch = null!;
    [Child("CompPanel/TextRequiredMinTrophiesNum")] readonly Text _textRequiredMinTrophiesNum = null!;
    [Child("CompPanel/BtnReduceTrophiesRequirement")] readonly Button _btnReduceTrophiesRequirement = null!;
    [Child("CompPanel/BtnIncreaseTrophiesRequirement")] readonly Button _btnIncreaseTrophiesRequirement = null!;
    [Child("CompPanel/BtnSave")] readonly Button _btnSave = null!;
    [Child("CompPanel/BtnCreate")] readonly Button _btnCreate = null!;
    [Child("CompPanel/BtnCreate/LoaderCreateCost")] readonly Loader _loaderCreateCost = null!;
    [Child("CompPanel/BtnCreate/TextCreateCost")] readonly RichText _textCreateCost = null!;

    /// <summary>
    /// Null until the last line of Initialize has finished; until then only the punctuation check
    /// can refuse a text.
    /// </summary>
    BadWordFilter? _filter;
    int _teamBadgeId;
    int _requiredMinTrophiesNum;
    /// <summary>
    /// Set while a request runs and kept after a success, so no second one can follow from the same
    /// form.
    /// </summary>
    bool _isSending;

    static TeamManager Team => TeamManager.Instance;

    static TeamEditConfig Limits => GameConfig.Current.Get<TeamConfig>().TeamEditConfig;

    static ConsumablesProfile Purse => GameSave.Current.Get<ConsumablesProfile>();

    public override async Task Initialize<T>(T data)
    {
        BindInputs();
        BindButtons();
        // The visible button also records what the form was opened for: the lobby listener below
        // reads it to tell a founding from an edit, since IsJoinedTeam may have changed by then.
        _btnCreate.Visible = !Team.IsJoinedTeam;
        _btnSave.Visible = Team.IsJoinedTeam;
        _title.Value = Game.Current.Localise(Team.IsJoinedTeam ? "TEAM_EDIT_TITLE" : "TEAM_CREATE_TITLE");
        _loaderCreateCost.Url = $"ui://CommonResIconPackage/icon_{Limits.CostCurrencyId}";
        Fill(Team.IsJoinedTeam ? Team.TeamProfile! : NewTeam());
        RefreshCreateCostTextStatus();
        // The listeners are set up before the await at the end, so a message that comes while the
        // word filter loads is not missed.
        Listen<TeamEventDefine.SelectBadge>(message => OnSelectBadge(message.BadgeId));
        Listen<UserEventDefine.ConsumablesCountChanged>(_ => RefreshCreateCostTextStatus());
        Listen<TeamEventDefine.GetTeamLobbyDataFinished>(_ =>
        {
            if (_btnCreate.Visible && Team.IsJoinedTeam && !IsClose) Close();   // a founding whose answer was lost, or an approval
        });
        // Comes last because it may take a while; the form is already filled and usable.
        _filter = await WordFilterManager.Instance.CreateFilter();
    }

    public void CloseWindow() => Close();

    static Protocol.TeamProfile NewTeam() => new()
    {
        Emblem = new() { Logo = GameConfig.Current.Get<TeamBadgeConfig>().GetDefaultEntry()?.Id ?? 1 },
        Requirement = Limits.MinRequirement,
        Type = TeamTypes.Open,
        AutoRemoveMember = true,
    };

    void Fill(Protocol.TeamProfile team)
    {
        OnSelectBadge(team.Emblem.Logo);
        ShowRequirement(team.Requirement);
        // Any type but Open turns the private switch on, and ReadForm turns it back into Close.
        Switch(_btnPrivateSwitch, team.Type != TeamTypes.Open);
        Switch(_btnAutoRemoveSwitch, team.AutoRemoveMember);
        _inputTeamName.Value = team.Name;
        _inputDescription.Value = team.Description;
        _inputWelcomeMessage.Value = team.WelcomeMessage;
        RefreshCreateAndSaveButtonStatus();
    }

    /// <summary>
    /// One reader serves both requests because T is bound to CreateTeamRequest and
    /// UpdateTeamProfileRequest meets that bound. A field added here therefore goes out with
    /// founding and with editing.
    /// </summary>
    T ReadForm<T>() where T : CreateTeamRequest, new() => new()
    {
        Name = _inputTeamName.Value.Trim(),
        Description = _inputDescription.Value.Trim(),
        WelcomeMessage = _inputWelcomeMessage.Value.Trim(),
        Requirement = _requiredMinTrophiesNum,
        Type = IsOn(_btnPrivateSwitch) ? TeamTypes.Close : TeamTypes.Open,
        AutoRemoveMember = IsOn(_btnAutoRemoveSwitch),
        Emblem = new() { Logo = _teamBadgeId },
    };

    void BindInputs()
    {
        foreach (var input in (TextInput[])[_inputTeamName, _inputDescription, _inputWelcomeMessage])
        {
            // The name has its own limit; the description and the welcome message share the other
            // one.
            input.MaxLength = input == _inputTeamName ? TeamTextLimits.Name : TeamTextLimits.Description;
            input.Changed += () => OnInputValueChange(input);
            TextFieldUitls.SelectOnFocus(input);
            input.FocusLost += _compCommonTips.Hide;
        }
    }

    void BindButtons()
    {
        _btnClose.Click.Add(CloseWindow);
        // The badge id is read at the tap, so the picker marks the badge chosen last and not the
        // one the form opened with.
        _btnEditBadge.Click.Add(() => Start(
            () => UISystem.Open<EditTeamBadgeWindow, EditTeamBadgeWindowData>(new() { TeamBadgeId = _teamBadgeId })));
        _btnRandomName.Click.Add(OnRandomNameButtonClick);
        _btnPrivateSwitch.Click.Add(() => Switch(_btnPrivateSwitch, !IsOn(_btnPrivateSwitch)));
        _btnAutoRemoveSwitch.Click.Add(() => Switch(_btnAutoRemoveSwitch, !IsOn(_btnAutoRemoveSwitch)));
        _btnReduceTrophiesRequirement.Click.Add(Reduce);
        _btnReduceTrophiesRequirement.RepeatWhileHeld(Reduce);
        _btnIncreaseTrophiesRequirement.Click.Add(Increase);
        _btnIncreaseTrophiesRequirement.RepeatWhileHeld(Increase);
        _btnCreate.Click.Add(() => Start(OnCreateButtonClick));
        _btnSave.Click.Add(() => Start(OnSaveButtonClick));
    }

    /// <summary>
    /// Cleans the text, then cuts it until it fits its field, then sets the hint and the buttons.
    /// The name is measured by its width, the two longer texts by their height.
    /// </summary>
    void OnInputValueChange(TextInput input)
    {
        var isName = input == _inputTeamName;
        var cleaned = StringUtils.CorrectInputValue(input.Value, onlyLetterAndDigit: isName, canWrap: false);
        // Written back only when cleaning changed something, so clean input is left alone.
        if (cleaned != input.Value) input.Value = cleaned;
        // Cuts one whole text element from the end per round, as the last start index from
        // ParseCombiningCharacters is where it begins: "abc" is cut at 2 and leaves "ab", while an
        // emoji made of two chars goes as one. The length check ends the loop at an empty text,
        // where there would be no last index.
        while (input.Value.Length > 0 && (isName ? input.TextWidth > WidestName : input.TextHeight > TallestText))
            input.Value = input.Value[..StringInfo.ParseCombiningCharacters(input.Value)[^1]];
        // Compared with the cleaned text and not with the typed one, so the hint speaks only of
        // text cut for its size and not of characters that cleaning took out.
        if (input.Value.Length < cleaned.Length) ShowCharacterLimitTips(input);
        else _compCommonTips.Hide();
        RefreshCreateAndSaveButtonStatus();
    }

    void ShowCharacterLimitTips(TextInput input)
    {
        // Centred under the field: with a field at X 100 that is 400 wide and a hint 200 wide, X
        // becomes 100 + 200 / 2 = 200.
        _compCommonTips.Position = new(input.X + (input.Width - _compCommonTips.Width) / 2, input.Y + input.Height);
        _compCommonTips.Show();
    }

    void OnRandomNameButtonClick()
    {
        _inputTeamName.Value = GameConfig.Current.Get<TeamConfig>().RandomName();
        // A drawn name takes the same path as a typed one, so it is cleaned, cut to the width and
        // counted for the buttons.
        OnInputValueChange(_inputTeamName);
    }

    void OnSelectBadge(int badgeId)
    {
        _teamBadgeId = badgeId;
        _badgeItem.SetData(badgeId);
    }

    /// <summary>
    /// The controller's page is the only place where a switch keeps its state; Switch writes the
    /// same two page names.
    /// </summary>
    static bool IsOn(Button toggle) => toggle.Controller("Status")!.Page == "Selected";

    static void Switch(Button toggle, bool isOn) => toggle.Controller("Status")!.Page = isOn ? "Selected" : "Unselected";

    /// <summary>
    /// The two comparisons are strict, so both directions pass the same values: down it goes 1200,
    /// 1000, 900, and up 900, 1000, 1200.
    /// </summary>
    void Reduce() => Step(_requiredMinTrophiesNum > CoarseStepsFrom ? -200 : -100);

    void Increase() => Step(_requiredMinTrophiesNum < CoarseStepsFrom ? 100 : 200);

    /// <summary>
    /// A step past a limit stops at the limit. Math.Clamp throws if the minimum lies above the
    /// maximum, so the config has to keep them in order.
    /// </summary>
    void Step(int trophies) =>
        ShowRequirement(Math.Clamp(_requiredMinTrophiesNum + trophies, Limits.MinRequirement, Limits.MaxRequirement));

    void ShowRequirement(int trophies)
    {
        _requiredMinTrophiesNum = trophies;
        _textRequiredMinTrophiesNum.Value = $"{trophies}";
    }

    void RefreshCreateAndSaveButtonStatus()
    {
        // Counts UTF-8 bytes and not characters: "ab" is 2, while one Chinese character is 3.
        // Trimming first makes a name of spaces count as 0.
        var hasName = Encoding.UTF8.GetByteCount(_inputTeamName.Value.Trim()) >= Limits.InputNameMinLength;
        foreach (var button in (Button[])[_btnCreate, _btnSave])
        {
            button.Touchable = hasName;
            button.Alpha = hasName ? 1 : 0.6f;
        }
    }

    void RefreshCreateCostTextStatus() =>
        TextFieldUitls.SetEnoughStyleText(_textCreateCost, Limits.CostCurrencyId, Limits.CostCurrencyAmount);

    /// <summary>
    /// A filter that is not loaded yet counts as finding nothing, so sending does not have to wait
    /// for it.
    /// </summary>
    bool IsHaveBadWord(string text) => BadWordFilter.HasExcessivePunctuation(text) || _filter?.Contains(text) == true;

    /// <summary>True, and the player is told, when one of the texts is refused.</summary>
    bool CheckInputInvalid()
    {
        // The first refused text in the order name, description, welcome message decides the tip,
        // so the player hears of one at a time.
        var tips = IsHaveBadWord(_inputTeamName.Value) ? "GUILD_NAME_TIPS"
            : IsHaveBadWord(_inputDescription.Value) ? "GUILD_INTRODUCTION_TIPS"
            : IsHaveBadWord(_inputWelcomeMessage.Value) ? "GUILD_WELCOM_MESSAGE_TIPS"
            : null;
        if (tips != null) TeamManager.ShowTips(tips);
        return tips != null;
    }

    async Task OnCreateButtonClick()
    {
        if (CheckInputInvalid()) return;
        // Read once before the request, so the price that was checked is also the price that is
        // taken after the await.
        var (currency, price) = (Limits.CostCurrencyId, Limits.CostCurrencyAmount);
        // A lack of gems leads to the purchase window, a lack of another currency only shakes the
        // price.
        if (!Purse.IsEnough(currency, price))
        {
            if (currency == SharedConsts.GemId) UIWindowHelper.OpenPurchaseDiamondWindow(flyTargetPos: null);
            else _ = _textCreateCost.Shake(8, 0.3f);
            return;
        }
        // Nothing is paid before this line has passed, so a request that fails or is turned down
        // costs nothing.
        if (!await Send(() => Team.CreateTeam(ReadForm<CreateTeamRequest>()))) return;
        Purse.UseConsumable(currency, "CreateTeam", price, BoosterUsedLocation.CreateTeam);
        Purse.SaveToFile();
        TeamEventDefine.CreateTeamSuccess.SendEventMessage();
        // The window may have gone during the await; payment, saving and message still had to
        // happen, and only closing depends on it.
        if (!IsDisposed) Close();
    }

    async Task OnSaveButtonClick()
    {
        // The check stands first, so a refused text never reaches the server.
        if (CheckInputInvalid() || !await Send(() => Team.UpdateTeamProfile(ReadForm<UpdateTeamProfileRequest>()))) return;
        TeamEventDefine.UpdateTeamProfileSuccess.SendEventMessage();
        if (!IsDisposed) Close();
    }

    async Task<bool> Send(Func<Task<bool>> operation)
    {
        // A second tap during a request ends here without a tip, as the first one is still on its
        // way.
        if (_isSending || NetworkHelper.CheckNetError(true)) return false;
        _isSending = true;
        var isDone = await Team.Covered(operation);
        _isSending = isDone;   // after a success the window only closes
        if (!isDone) Team.ShowNetworkAnomalyTips();
        return isDone;
    }
}
