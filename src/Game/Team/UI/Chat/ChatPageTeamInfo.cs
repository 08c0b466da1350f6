/*
 * Shows the team's notice in a text field that is touchable only while the leader edits it. The
 * edit button unlocks and focuses the field, OnTyped cleans and shortens each input, and the loss
 * of focus runs Save, which locks the field again and either restores the stored notice or sends
 * the new one.
 */
using Torvik.Quenbar.Protocol;
using static Torvik.Quenbar.Team.UI.TeamScreens;

namespace Torvik.Quenbar.Team.UI;

/// <summary>The head of the chat with the team's notice, which the leader edits in place.</summary>
public sealed class ChatPageTeamInfo : MainPageTeamInfoBase
{
    const float MostTextHeight = 150;

    [Child] readonly Button _btnEditNotice = null!;
    [Child] readonly TextInput _inputNotice = null!;
    [Child] readonly CompCommonTips _compCommonTips = null!;

    protected override void OnConstruct()
    {
        base.OnConstruct();
        _inputNotice.MaxLength = TeamTextLimits.Notice;
        _inputNotice.Changed += OnTyped;
        _inputNotice.FocusLost += () => Start(Save);
        _btnEditNotice.Click.Add(() =>
        {
            // Save has locked the field, so it must be unlocked before it takes the focus.
            _inputNotice.Touchable = true;
            _inputNotice.Focus();
            _inputNotice.SelectAll();
        });
    }

    public override void RefreshUI()
    {
        base.RefreshUI();
        _btnEditNotice.Visible = Manager.SelfIsLeader;
        UpdateNoticeUI();
    }

    public void UpdateNoticeUI()
    {
        // A refresh from outside must not overwrite what the leader is typing.
        if (_inputNotice.HasFocus) return;
        var prompt = Say(Manager.SelfIsLeader ? "GUILD_ENTER_TEAM_ANNOUNCEMENT" : "GUILD_INTERFACE_TIPS_54");
        _inputNotice.Value = Manager.TeamNotice ?? "";
        // The prompt depends on the role and is left out while the notice is null; an empty notice
        // does show it.
        _inputNotice.Prompt = Manager.TeamNotice == null ? "" : $"[color=#6F87AA]{prompt}[/color]";
    }

    void OnTyped()
    {
        var clean = StringUtils.CorrectInputValue(_inputNotice.Value, onlyLetterAndDigit: false, canWrap: false);
        if (clean != _inputNotice.Value) _inputNotice.Value = clean;
        if (_inputNotice.TextHeight > MostTextHeight) _compCommonTips.Show("");
        else _compCommonTips.Hide();
        // Cuts one whole text element at a time from the end, so no character is split: a text of
        // two letters and an emoji made of two chars has starts 0, 1 and 2 and is cut at 2.
        while (_inputNotice.TextHeight > MostTextHeight)
            _inputNotice.Value = _inputNotice.Value[..System.Globalization.StringInfo.ParseCombiningCharacters(_inputNotice.Value)[^1]];
    }

    /// <summary>Compared with the stored notice, so that one which failed to save can be sent again.</summary>
    async Task Save()
    {
        _compCommonTips.Hide();
        _inputNotice.Touchable = false;
        if (ChatPage.IsLeft(_inputNotice) || !Manager.SelfIsLeader)
        {
            UpdateNoticeUI();
            return;
        }
        // The field shows the censored text too, so the leader sees what is really sent.
        var notice = _inputNotice.Value = await Censor(_inputNotice.Value);
        // A null notice counts as empty, so leaving the field blank sends nothing.
        if (notice == (Manager.TeamNotice ?? "")) return;
        if (!await Manager.Covered(() => Manager.UpdatePinnedMessage(notice), delay: 0)) Manager.ShowNetworkAnomalyTips();
    }
}
