using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>One of the two who are about to cook against each other: chef, name, card and, in a duel, the tier.</summary>
public sealed class RestaurantStartCookPlayerInfo : RestaurantPvpPlayerInfo
{
    [Child("TierDisplayStatus")] readonly Controller _tierDisplayStatusCtrl = null!;

    public Task Initialize(BattleType battleType, bool isSelf, bool isLeft)
    {
        _tierDisplayStatusCtrl.Page = battleType == BattleType.Pvp ? "Show" : "Hide";
        if (battleType == BattleType.Pvp) return Initialize(isSelf, isLeft);
        var who = isSelf ? Contestant.Self : Contestant.Robot;
        TextPlayerName.Value = who.Name;
        LoaderCard.Url = who.Card?.IconUrl ?? "";
        return CompRole.SetScale(RoleScale).SetRoleToward(isLeft ? RoleToward.Right : RoleToward.Left).CreateRole(who.RoleId);
    }
}

/// <summary>Who cooks in a level, as the screens before and after it show them.</summary>
public sealed record Contestant(string Name, int RoleId, CardEntry? Card)
{
    public static Contestant Self
    {
        get
        {
            var player = GameSave.Current.Get<PlayerProfile>();
            return new(player.PlayerName, player.RoleId, GameSave.Current.Get<PersistenceProfile>().GetCurSelectCards().FirstOrDefault());
        }
    }

    public static Contestant Robot
    {
        get
        {
            var robot = LevelInfo.Current.RobotLevelConfig ?? throw new InvalidOperationException("The level has no robot");
            var name = GameConfig.Current.Get<RoleConfig>().GetNameText(robot.CharacterId) ?? "";
            return new(name, robot.CharacterId, GameConfig.Current.Get<CardConfig>().QueryById(robot.CardId));
        }
    }
}
