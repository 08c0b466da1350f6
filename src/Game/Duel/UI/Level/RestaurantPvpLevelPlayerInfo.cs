/*
 * Shows one player's name, card, chef and score, for either side of the duel. InitializeUI must
 * run first: it remembers the side, fills the strip and listens for the events that switch the
 * chef's clip. Later scores go through DynamicChangeValue, which counts by calling SetScore on
 * each step. The entrance goes through RoleEnterAndFlyCard, which takes its directions from the
 * remembered side.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;

namespace Torvik.Quenbar.Duel;

/// <summary>One player's strip at the head of a duel: chef, card and score.</summary>
public sealed class RestaurantPvpLevelPlayerInfo : AbstractUIComponent
{
    const float RoleScale = 0.85f, OffStage = 300, ArrivalScale = 80;
    const float CountTime = 0.2f, PopScale = 1.7f;

    [Child] readonly Loader _loaderCard = null!;
    [Child] readonly UIObject _stand = null!;
    [Child("Stand/CompRole")] readonly CommonRoleItem _roleItem = null!;
    [Child] readonly UIObject _imageDisconnectTips = null!;
    [Child] readonly Loader _loaderGoal = null!;
    [Child] readonly Text _textScore = null!;
    [Child] readonly Text _textPlayerName = null!;

    bool _isSelf;
    int _currentDisplayScore, _countsTo;

    public Loader LoaderCard => _loaderCard;

    public Loader LoaderGoal => _loaderGoal;

    public Text TextScore => _textScore;

    /// <summary>The spot that the chef stands on.</summary>
    public UIObject Stand => _stand;

    public async Task InitializeUI(bool isSelf)
    {
        _isSelf = isSelf;
        _loaderGoal.Url = LevelInfo.Current.LevelGoal.IconUrl();
        SetScore(0);
        _roleItem.SetScale(RoleScale);
        Listen<LevelEventDefine.WorkTableStartWork>(_ => _roleItem.PlayRoleClip("Work", isLoop: true));
        Listen<LevelEventDefine.GameFinish>(_ => _roleItem.PlayRoleClip("Idle", isLoop: true));
        var duels = RestaurantPvpManager.Instance;
        // Without opponent data the other strip keeps its name, card and chef unset; the goal
        // icon, the zero and the listeners are in place by then.
        if (isSelf)
        {
            _textPlayerName.Value = GameSave.Current.Get<PlayerProfile>().PlayerName;
            CreateCard(duels.UsedCardIds.FirstOrDefault());
            await _roleItem.SetRoleToward(RoleToward.Right).CreateSelfRole();
        }
        else if (duels.RuntimeData?.QueryOpponentData() is { } opponent)
        {
            _textPlayerName.Value = opponent.DisplayName;
            CreateCard(RestaurantPvpPlayerInfo.OpponentCardId);
            await _roleItem.CreateRole(RestaurantPvpPlayerInfo.OpponentRoleId);
        }
    }

    public void CreateCard(int cardId)
    {
        if (GameConfig.Current.Get<CardConfig>().QueryById(cardId) is { } card) _loaderCard.Url = card.IconUrl;
    }

    public void SetScore(int score)
    {
        _currentDisplayScore = score;
        _textScore.Value = $"{score}";
    }

    /// <summary>Counts there from the number that is shown, with a pop.</summary>
    public void DynamicChangeValue(int endValue)
    {
        // Compared with the number that the count is heading for, not with the one on screen, so a
        // repeated score does not restart the count or the pop.
        if (endValue == _countsTo) return;
        _countsTo = endValue;
        Game.Current.Tweens.Kill(_textScore);
        // Starts from what is shown: if a count from 0 to 100 has reached 50 when 200 arrives, it
        // goes from 50 to 200 in 0.2 seconds. The old count and pop both have _textScore as their
        // target, so the Kill above ends them before they can write over the new ones.
        Tween.Value((float)_currentDisplayScore, endValue, CountTime, value => SetScore((int)MathF.Round(value)))
            .SetEase(Ease.Linear)
            .SetTarget(_textScore);
        Pop(1, PopScale, Ease.ExpoOut).OnComplete(() => Pop(PopScale, 1, Ease.ExpoIn));
    }

    public void SetDisconnectTipsStatus(bool isShow)
    {
        _imageDisconnectTips.Visible = isShow;
        _roleItem.SetPauseStatue(isShow);
    }

    public void RoleEnterAndFlyCard(Loader sourceCard)
    {
        PlayerRoleEnterAnimation();
        PrepareCookCardFlyEffect.CardFly(sourceCard, _loaderCard, isLeft: _isSelf, () =>
        {
            // The strip can be disposed while the card is still in flight, and its parts must not
            // be touched then.
            if (IsDisposed) return;
            _loaderCard.Visible = true;
            PrepareCookCardFlyEffect.ShowCardFlyEndEffect(_loaderCard, ArrivalScale, default);
        });
    }

    public void PlayerRoleEnterAnimation()
    {
        // The resting place is read from the present X, so call this while the chef stands at
        // rest. From 100, the player's own chef starts at -200 and slides right; the opponent's
        // starts at 400 and slides left.
        var place = _roleItem.X;
        _roleItem.X += _isSelf ? -OffStage : OffStage;
        _roleItem.Visible = true;
        _roleItem.PlayRoleClip("In", isLoop: true);
        Tween.Value(_roleItem.X, place, 1, x => _roleItem.X = x)
            .SetEase(Ease.Linear)
            .SetTarget(_roleItem)
            .OnComplete(() => _roleItem.PlayRoleClip("Idle", isLoop: true));
    }

    Tween Pop(float from, float to, Ease ease) =>
        Tween.Value(from, to, CountTime / 2, scale => _textScore.Scale = new(scale)).SetEase(ease).SetTarget(_textScore);
}
