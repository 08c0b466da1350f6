using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Where the gold of a level came from. Levels with another goal have no such list.</summary>
public sealed class CompScoreDetailContent : AbstractUIComponent
{
    [Child] readonly List _listScoreDetail = null!;

    public void Initialize()
    {
        Visible = LevelManager.Instance?.LevelGoal == LevelGoal.Gold;
        _listScoreDetail.ReturnAll();
        if (!Visible || LevelManager.Instance?.LevelRuntimeData is not { } data) return;
        var skill = data.GetSkillScore(LevelGoal.Gold);
        Add("RESTAURANT_PVP_EARNINGS", data.CurDishGolds - skill);
        Add("RESTAURANT_PVP_TIPS", data.TipGolds);
        Add("RESTAURANT_PVP_COMBO", data.CurComboGolds);
        Add("RESTAURANT_PVP_ABILITY", skill);

        void Add(string key, int score) => ((CompScoreDetail)_listScoreDetail.AddItem()!).SetData(key, score);
    }
}

/// <summary>A name and a number, with dots between them.</summary>
public sealed class CompScoreDetail : AbstractUIComponent
{
    const float LeastGap = 20;
    const float Dot = 10;
    const float NoDots = 7;
    const float Air = 14;

    [Child] readonly Text _textTitle = null!;
    [Child] readonly Text _textScore = null!;
    [Child] readonly Image _imageEllipsis = null!;

    public void SetData(string titleKey, int score)
    {
        _textScore.Value = score.ToString(CultureInfo.InvariantCulture);
        _textTitle.Value = StringUtils.GetLocalizedString(titleKey) ?? "";
        _textScore.Width = _textScore.TextWidth + Air;
        _textScore.X = Width - _textScore.Width;
        _textTitle.Width = Math.Min(_textTitle.TextWidth + Air, Width - _textScore.Width - LeastGap);
        var gap = Width - _textTitle.Width - _textScore.Width;
        var leader = gap <= NoDots ? 0 : MathF.Floor((MathF.Floor(gap) + 2) / Dot) * Dot;   // whole dots, centred
        _imageEllipsis.Amount = leader / _imageEllipsis.Width;
        _imageEllipsis.X = _textTitle.Width + (gap - leader) / 2;
    }
}
