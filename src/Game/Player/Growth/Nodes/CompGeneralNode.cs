/*
 * Draws a node that pays something and plays the moment at which it is reached. InitializeUI
 * copies the booked state from NodeData; PlayExpChangeAnimation books new progress, fills the bar,
 * lights the dot and then leaves the rest to the subclass's ShowPrize. The dot and the sign with
 * the player's count are components of their own, which know nothing of the node's data.
 */
namespace Torvik.Quenbar.Player.Growth;

/// <summary>A node with a count of trophies and a dot that lights up when they are reached.</summary>
public abstract class CompGeneralNode : NodeComponent
{
    [Child("CompExp/TextExp")] readonly Text _textExp = null!;
    [Child] readonly CompNodeStatus _compNodePoint = null!;
    [Child] readonly Controller? _status = null;

    protected override void InitializeUI()
    {
        _textExp.Value = $"{Entry.RequiresExp}";
        _compNodePoint.SetStatus(NodeData.StageIsFinished);
        ShowReceived();
        InitializeProgressBar(NodeData.StageDisplayExp, NodeData.StageTotalExp);
    }

    void ShowReceived() => _status?.Page = NodeData.StageIsFinished ? "Received" : "Normal";

    public sealed override async Task PlayExpChangeAnimation()
    {
        // Booking comes first, because StageDisplayExp and StageIsFinished are computed from the
        // profile at each read, and the steps below need the new values.
        NodeData.UpdatePlayerData();
        using (UITouchController.Block(this))
        {
            await TweenProgressBarValue(NodeData.StageDisplayExp);
            // The trophies may end inside the stretch: from 100 to 150 with 120 shown, the bar
            // stops at 20 of 50 and no prize follows.
            if (!NodeData.StageIsFinished) return;
            await _compNodePoint.PlayFinishedAnimation();
        }
        await ShowPrize();
        // The touch block has ended before the prize, and the page changes only after it.
        ShowReceived();
    }

    /// <summary>Shows what the node has paid.</summary>
    protected abstract Task ShowPrize();
}

/// <summary>The dot of a node.</summary>
public sealed class CompNodeStatus : AbstractUIComponent
{
    const float Rest = 0.2f;

    [Child("Status")] readonly Controller _statusCtrl = null!;
    [Child] readonly Graph _graphCenter = null!;
    [Child] readonly Transition _finished = null!;

    public void SetStatus(bool isFinished)
    {
        _statusCtrl.Page = isFinished ? "Finished" : "Normal";
        _graphCenter.Visible = false;
    }

    public async Task PlayFinishedAnimation()
    {
        SetStatus(true);
        await _finished.PlayAsync();
        await _graphCenter.Flash(PlayerGrowthHelper.StageEffects + "Effect_NodeReached.prefab");
        await Clock.Game.Delay(Rest, this);
    }
}

/// <summary>Tells the player's trophies, above the end of the bar's fill.</summary>
public sealed class CompCurrentExpTips : AbstractUIComponent
{
    [Child("Sign/TextExp")] readonly Text _textExp = null!;
    [Child("Show")] readonly Transition _showAnim = null!;
    [Child("Hide")] readonly Transition _hideAnim = null!;

    /// <summary>
    /// Null until the first call, so that a count of 0 is written too.
    /// </summary>
    int? _currentDisplayExp;

    public void SetData(int exp)
    {
        if (exp == _currentDisplayExp) return;   // it is asked at every step of scrolling
        _currentDisplayExp = exp;
        _textExp.Value = $"{exp}";
    }

    public void Show()
    {
        // The opposite transition is stopped first, so that the two do not drive the sign
        // together.
        _hideAnim.Stop();
        _showAnim.Play();
    }

    public void Hide()
    {
        _showAnim.Stop();
        _hideAnim.Play();
    }
}
