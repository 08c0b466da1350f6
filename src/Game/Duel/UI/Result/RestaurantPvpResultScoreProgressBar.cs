/*
 * Shows two scores as bars that grow towards each other, one stage for each kind of points, and
 * ends with a collision. InitializeUI empties the bars, has ResultScoreProgressBarStage.Of cut the
 * scores into stages, fills a row per stage on both sides and loads the effects hidden.
 * PlayAnimation then needs those stages and rows: each stage moves bars, glows, totals and row
 * numbers over the same time. Totals and row numbers both count through
 * RestaurantPvpResultPlayerScore, which uses the text as the key of its tween.
 */
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>Two bars that grow towards each other, row by row of the scores, until they collide.</summary>
public sealed class RestaurantPvpResultScoreProgressBar : UIComponent
{
    const string Effects = "Assets/Game/Effect/Prefab/RestaurantPvp/";
    const float CollideScale = 130;
    const float StageTime = 0.5f;
    const float LastStageTime = 0.1f;
    const float ShakeAmplitude = 15;
    const float ShakeTime = 0.5f;

    [Child] readonly Image _imageSelfProBar = null!;
    [Child] readonly Image _imageOpponentProBar = null!;
    [Child] readonly Graph _graphCollideEffect = null!;
    [Child] readonly Graph _graphSelfEffect = null!;
    [Child] readonly Graph _graphOpponentEffect = null!;
    [Child] readonly Loader _loaderSelfGoal = null!;
    [Child] readonly Loader _loaderOpponentGoal = null!;
    [Child] readonly Text _textSelfScore = null!;
    [Child] readonly Text _textOpponentScore = null!;
    [Child] readonly List _listSelfScoreDetail = null!;
    [Child] readonly List _listOpponentScoreDetail = null!;

    RestaurantPvpResultPlayerScore _selfScore = null!;
    RestaurantPvpResultPlayerScore _opponentScore = null!;
    List<ResultScoreProgressBarStage> _scoreDetailStages = [];

    /// <summary>
    /// The counters write a 0 into their texts as soon as they are made, so they are created here,
    /// when the children can be used, and not in field initialisers.
    /// </summary>
    protected override void OnConstruct()
    {
        _selfScore = new(_textSelfScore);
        _opponentScore = new(_textOpponentScore);
    }

    public Task InitializeUI(PlayerScore self, PlayerScore opponent)
    {
        if (LevelManager.Instance is { } level) _loaderSelfGoal.Url = _loaderOpponentGoal.Url = level.LevelGoal.IconUrl();
        ChangeSelfProgressBar(0);
        ChangeOpponentProgressBar(0);
        InitializeScoreDetail(self, opponent);
        // The collision belongs where the own bar will end, so this reads the last stage and must
        // come after InitializeScoreDetail. A bar at X 100, 600 wide, with a last target of 0.6
        // puts it at 460.
        _graphCollideEffect.X = _imageSelfProBar.X + _scoreDetailStages[^1].Self.TargetValue * _imageSelfProBar.Width;
        return Task.WhenAll(
            Load(self.Score < opponent.Score ? "Effect_zhuang2" : "Effect_zhuang1", _graphCollideEffect, CollideScale),
            Load("Effect_UI_ResPKSelfProBar", _graphSelfEffect, Camera.WorldUnit),
            Load("Effect_UI_ResPKOpponentProBar", _graphOpponentEffect, Camera.WorldUnit));
    }

    /// <summary>
    /// The graph stays hidden after loading: PlayStage shows the glows and Collide the collision
    /// effect.
    /// </summary>
    static Task<SceneObject?> Load(string effect, Graph graph, float scale)
    {
        graph.Visible = false;
        return UiToolkitUtils.CreateObjectToGraph($"{Effects}{effect}.prefab", graph, scale);
    }

    /// <summary>
    /// Adds one row per stage to both lists in stage order. PlayStage finds a row by the number of
    /// its type, so the stage at position n must have the type with value n.
    /// </summary>
    void InitializeScoreDetail(PlayerScore self, PlayerScore opponent)
    {
        _scoreDetailStages = ResultScoreProgressBarStage.Of(self, opponent);
        _listSelfScoreDetail.ReturnAll();
        _listOpponentScoreDetail.ReturnAll();
        foreach (var stage in _scoreDetailStages)
        {
            ((RestaurantPvpResultScoreDetailItem)_listSelfScoreDetail.AddItem()!).SetData(stage.Type, stage.Self.RowScore);
            ((RestaurantPvpResultScoreDetailItem)_listOpponentScoreDetail.AddItem()!).SetData(stage.Type, stage.Opponent.RowScore);
        }
    }

    /// <summary>
    /// Sets the fill, from 0 to 1, and keeps the glow on its moving right end.
    /// </summary>
    public void ChangeSelfProgressBar(float value)
    {
        _imageSelfProBar.Amount = value;
        _graphSelfEffect.X = _imageSelfProBar.X + value * _imageSelfProBar.Width;
    }

    /// <summary>
    /// This bar fills from the right, so its glow runs the other way: with X 0 and width 400, a
    /// value of 0.25 puts it at 300.
    /// </summary>
    public void ChangeOpponentProgressBar(float value)
    {
        _imageOpponentProBar.Amount = value;
        _graphOpponentEffect.X = _imageOpponentProBar.X + (1 - value) * _imageOpponentProBar.Width;
    }

    public async Task PlayAnimation()
    {
        foreach (var stage in _scoreDetailStages) await PlayStage(stage);
        await Collide();
        await this.Wait(0.5);
    }

    /// <summary>
    /// Brings in both rows first and only then starts the counting, all with one duration. The last
    /// stage is shorter, 0.1 seconds instead of 0.5.
    /// </summary>
    async Task PlayStage(ResultScoreProgressBarStage stage)
    {
        var selfRow = (RestaurantPvpResultScoreDetailItem)_listSelfScoreDetail[(int)stage.Type];
        var opponentRow = (RestaurantPvpResultScoreDetailItem)_listOpponentScoreDetail[(int)stage.Type];
        await Task.WhenAll(selfRow.Show(), opponentRow.Show());

        var duration = stage.IsLast ? LastStageTime : StageTime;
        _graphSelfEffect.Visible = true;
        _graphOpponentEffect.Visible = true;
        selfRow.ChangeScore(duration);
        opponentRow.ChangeScore(duration);
        _selfScore.ChangeScore(stage.Self.TargetScore, duration);
        _opponentScore.ChangeScore(stage.Opponent.TargetScore, duration);
        // The counting sound needs a row with points on at least one side, and the last stage goes
        // without it. Null then means that there is nothing to stop afterwards.
        var isCounting = !stage.IsLast && (selfRow.Score > 0 || opponentRow.Score > 0);
        var sound = isCounting ? SEManager.Instance.Play(SoundEffect.PvpProBarAddScore) : null;
        // Starting from the present fill lets each stage go on where the one before has ended.
        Grow(_imageSelfProBar.Amount, stage.Self.TargetValue, ChangeSelfProgressBar);
        Grow(_imageOpponentProBar.Amount, stage.Opponent.TargetValue, ChangeOpponentProgressBar);
        // The tweens are not awaited themselves; this wait of equal length keeps the next stage
        // from starting early.
        await this.Wait(duration);
        if (sound != null) SEManager.Instance.Stop(SoundEffect.PvpProBarAddScore, sound, isNeedFade: true);

        void Grow(float from, float to, Action<float> change) =>
            Tween.Value(from, to, duration, change).SetEase(Ease.Linear).SetTarget(this);
    }

    async Task Collide()
    {
        _graphCollideEffect.Ignite();
        _graphSelfEffect.Visible = false;
        _graphOpponentEffect.Visible = false;
        SEManager.Instance.Play(SoundEffect.PvpProBarCollision);
        // The shake runs unawaited, and the wait below lasts just as long, so the collision ends
        // with it.
        _ = this.Shake(ShakeAmplitude, ShakeTime);
        await this.Wait(ShakeTime);
    }

    public void HideScoreDetail()
    {
        _listSelfScoreDetail.Visible = false;
        _listOpponentScoreDetail.Visible = false;
    }
}

/// <summary>One row below a bar: where the points came from, and how many.</summary>
public sealed class RestaurantPvpResultScoreDetailItem : UIComponent
{
    const float FadeTime = 0.1f;

    [Child] readonly Text _textTitle = null!;
    [Child] readonly Text _textScore = null!;
    [Child("Show")] readonly Transition _showAnim = null!;

    public int Score { get; private set; }

    public void SetData(ResultScoreDetailType type, int score)
    {
        Score = score;
        _textTitle.Value = type.Title();
        _textScore.Value = "0";
        Visible = false;
    }

    public Task Show()
    {
        Visible = true;
        return _showAnim.PlayAsync();
    }

    /// <summary>
    /// Makes a new counter for each call, and its constructor resets the text to 0, so a row counts
    /// up from 0. For a score of 0 no tween starts and the 0 stays.
    /// </summary>
    public void ChangeScore(float duration) => new RestaurantPvpResultPlayerScore(_textScore).ChangeScore(Score, duration);

    public void Hide() => Tween.Value(Alpha, 0, FadeTime, alpha => Alpha = alpha).SetTarget(this).OnComplete(() => Visible = false);

    /// <summary>
    /// Stops the transition and the running count before hiding. The count is found by the text,
    /// which ChangeScore names as the tween's target.
    /// </summary>
    public void ImmediatelyHide()
    {
        _showAnim.Stop();
        Game.Current.Tweens.Kill(_textScore);
        Visible = false;
    }
}

/// <summary>A number that counts evenly, from 0 at first.</summary>
public sealed class RestaurantPvpResultPlayerScore
{
    readonly Text _textScore;

    public RestaurantPvpResultPlayerScore(Text textScore)
    {
        _textScore = textScore;
        SetScore(0);
    }

    /// <summary>
    /// The number now in the text, also halfway through a count, and thus the start of the next
    /// one.
    /// </summary>
    public int DisplayScore { get; private set; }

    public void SetScore(int score)
    {
        DisplayScore = score;
        _textScore.Value = $"{score}";
    }

    /// <summary>
    /// Ends a count still running on the same text, so two tweens do not write to it in turn, and
    /// goes on from the number shown. From 10 to 20 in 0.5 seconds the text reads 15 after 0.25;
    /// rounding keeps it whole.
    /// </summary>
    public void ChangeScore(int targetScore, float duration)
    {
        if (targetScore == DisplayScore) return;
        Game.Current.Tweens.Kill(_textScore);
        Tween.Value((float)DisplayScore, targetScore, duration, value => SetScore((int)MathF.Round(value)))
            .SetEase(Ease.Linear)
            .SetTarget(_textScore);
    }
}
