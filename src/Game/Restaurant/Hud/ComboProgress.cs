using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>The player's combo: every finished order raises it and fills the bar, an empty bar ends it.</summary>
public sealed class ComboProgress : ProgressBar
{
    const float ShakeScale = 1.2f;
    const float ShakeTime = 0.2f;

    float _maxComboTime = 2;
    float _curComboTime;

    [Child] readonly Text _textValue = null!;

    public int CurComboLv { get; private set; }

    /// <param name="comboTime">Seconds until the next order is due.</param>
    public void Init(float comboTime)
    {
        _maxComboTime = comboTime;
        Listen<LevelEventDefine.ShowCompleteOrderFinished>(message => { if (message.PlayerType == PlayerType.Player) AddComboLv(); });
        Value = 0;
        Visible = false;
    }

    /// <summary>One more order is done in time.</summary>
    public void AddComboLv()
    {
        CurComboLv++;
        LevelEventDefine.ComboLevelUpdate.SendEventMessage(CurComboLv);
        Visible = true;
        this.Swell(ShakeScale, ShakeTime).WithLevel(this);
        _textValue.Value = CurComboLv.ToString();
        _curComboTime = _maxComboTime;
    }

    /// <summary>Only while the level runs, so that a pause costs no combo.</summary>
    public void OnGameUpdate()
    {
        if (CurComboLv == 0) return;
        _curComboTime = Math.Max(_curComboTime - Clock.Game.Delta, 0);
        Value = _maxComboTime <= 0 ? 0 : _curComboTime / _maxComboTime * 100;
        if (_curComboTime > 0) return;
        CurComboLv = 0;
        Visible = false;
        LevelEventDefine.ComboLevelUpdate.SendEventMessage(0);
    }
}
