/*
 * Draws the piggy bank's fill level along unevenly spaced stages, with a node for each, and a tip
 * with the count. Initialize must come first, as it lays out _targets and _stages, which
 * CalculateProgress uses to turn diamonds into bar units. PlayDiamondAddAnimation then runs the
 * bar from the count last seen to the present one.
 */
namespace Torvik.Quenbar.Tasks;

/// <summary>The bank's stages along a bar; each lies further from the one before.</summary>
public sealed class PiggyBankBarComp : AbstractUIComponent
{
    const float Margin = 50;
    const int FirstStretch = 150;
    const int StretchGrows = 50;
    const float RunTime = 0.6f;
    const float RunAndRest = 0.65f;

    [Child("ProgressDiamond")] readonly ProgressBar _progressBar = null!;

    /// <summary>The bar's value at each stage.</summary>
    readonly List<int> _targets = [0];

    PiggyBankProfile _bank = null!;
    List<int> _stages = [];

    /// <summary>It starts at the count that the player saw last.</summary>
    public void Initialize(PiggyBankProfile bank)
    {
        _bank = bank;
        // The loop below makes each stretch 50 longer than the one before: five stages get the
        // targets 0, 150, 350, 600 and 900.
        _stages = bank.GetStageDiamondList();
        while (_targets.Count < _stages.Count) _targets.Add(_targets[^1] + FirstStretch + StretchGrows * (_targets.Count - 1));
        _progressBar.Max = _targets[^1];
        foreach (var (diamonds, target) in _stages.Zip(_targets))
        {
            var node = Add((PiggyBankDiamondNodeComp)Game.Current.Packages.Create("PiggyBankPackage", "CompDiamondNode")!);
            node.Initialize(diamonds);
            // The cast avoids whole-number division. With Width 1000, target 350 of 900 lies at
            // 350 / 900 * 900 + 50 = 400.
            node.X = (float)target / _targets[^1] * (Width - 2 * Margin) + Margin;
        }
        SetProgress(bank.LastDiamondCount);
    }

    public void SetProgress(float score) => _progressBar.Value = CalculateProgress(score);

    public float CalculateProgress(float score)
    {
        if (score <= 0 || _stages.Count < 2) return 0;
        // Finds the stretch that the score ends in, or takes the last one for a score beyond the
        // stages. For stages 0, 100 and 300 a score of 200 gives i = 2 and lies halfway from 150
        // to 350, so 250.
        var i = _stages.FindIndex(stage => score <= stage) is var found and > 0 ? found : _stages.Count - 1;
        return float.Lerp(_targets[i - 1], _targets[i], (score - _stages[i - 1]) / (_stages[i] - _stages[i - 1]));
    }

    public async Task PlayDiamondAddAnimation()
    {
        if (_bank.LastDiamondCount == _bank.CurrentDiamondCount) return;
        using var block = UITouchController.Block(this);
        _ = Tween.Value((float)_bank.LastDiamondCount, _bank.CurrentDiamondCount, RunTime, SetProgress)
            .SetEase(Ease.Linear)
            .SetTarget(this);
        // Longer than the run, so the bar arrives before touches return and the count is booked as
        // seen.
        await Clock.Game.Delay(RunAndRest, this);
        _bank.SetLastDiamond();
    }
}

public sealed class PiggyBankDiamondNodeComp : UIComponent
{
    [Child("TextDiamondNoteNum")] readonly Text _textDiamond = null!;

    public void Initialize(int num) => _textDiamond.Value = $"{num}";
}

public sealed class PiggyBankTipsComp : UIComponent
{
    [Child] readonly Text _textDiamondNum = null!;
    [Child] readonly Controller _state = null!;

    public void Initialize(PiggyBankProfile bank)
    {
        Visible = !bank.IsEmpty();
        _state.Page = bank.IsFull() ? "Full" : "Normal";
        // Shows the present count at once, while the bar still starts from the last one.
        _textDiamondNum.Value = $"{bank.CurrentDiamondCount}";
    }
}
