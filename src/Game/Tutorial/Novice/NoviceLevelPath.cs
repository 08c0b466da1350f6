namespace Torvik.Quenbar.Tutorial;

/// <summary>The way up to the boss: three points, the lines between them, and the view that climbs along.</summary>
public sealed class NoviceLevelPath : UIComponent
{
    const string BossLight = "Assets/Game/Guide/Prefabs/Effect_BossGuang.prefab";
    const int Points = GuideProfile.MaxNoviceLevel;

    [Child] readonly Graph _lightRoot = null!;

    readonly List<BtnNoviceLevel> _levelBtns = [];
    Image? _curLine;

    static int Won => GameSave.Current.Get<GuideProfile>().NoviceLevel;

    ScrollPane Pane => Parent!.ScrollPane!;

    /// <param name="isWinToBeShown">The path still looks as it did before the last win.</param>
    public Task Init(bool isWinToBeShown)
    {
        for (var index = 1; index <= Points; index++)
        {
            var type = GetLevelBtnInitType(index, isWinToBeShown);
            _levelBtns.Add(Child<BtnNoviceLevel>($"BtnLevel{index}")!);
            _levelBtns[^1].Init(type, index);
            if (Child<Image>($"PassLine{index - 1}") is not { } line) continue;
            line.Amount = type == NoviceLevelType.Lock ? 0 : 1;
            if (index == Won + 1) _curLine = line;
        }
        return UiToolkitUtils.CreateObjectToGraph(BossLight, _lightRoot);
    }

    static NoviceLevelType GetLevelBtnInitType(int index, bool isWinToBeShown) => (index - Won) switch
    {
        > 1 => NoviceLevelType.Lock,
        1 => isWinToBeShown && Won > 0 ? NoviceLevelType.Lock : NoviceLevelType.Unlock,
        0 when isWinToBeShown => NoviceLevelType.Unlock,
        _ => NoviceLevelType.Passed,
    };

    /// <summary>Shows the point that follows so many won levels.</summary>
    public void ScrollTo(int won) => Pane.Part = new(0, PartOf(won));

    public Tween GlideTo(int won, float seconds, Ease ease) =>
        Tween.Value(Pane.Part.Y, PartOf(won), seconds, part => Pane.Part = new(0, part)).SetEase(ease).SetTarget(this);

    static float PartOf(int won) => Math.Clamp(1 - 0.5f * won, 0, 1);

    public async Task ShowAllLevelBtnTitle()
    {
        await Clock.Game.Delay(0.5f, this);
        foreach (var point in _levelBtns)
        {
            point.ShowLevelTitle(withAnimation: true);
            await Clock.Game.Delay(0.1f, this);
        }
    }

    /// <summary>The point of the last win is ticked off, and the line runs to the next one.</summary>
    public async Task ShowEnterAnimation()
    {
        await Clock.Game.Delay(0.8f, this);
        var passed = Math.Clamp(Won, 1, Points);
        await _levelBtns[passed - 1].ChangeState(NoviceLevelType.Passed);
        _ = GlideTo(Won, 0.8f, Ease.CircIn);
        if (_curLine is { } line) _ = Tween.Value(0f, 1, 0.7f, amount => line.Amount = amount).SetTarget(line);
        await Clock.Game.Delay(0.3f, this);
        var next = passed + 1 == Points ? NoviceLevelType.Boss : NoviceLevelType.Unlock;
        if (passed < Points) Start(() => _levelBtns[passed].ChangeState(next));
        await Clock.Game.Delay(0.35f, this);
    }
}
