namespace Torvik.Quenbar.Restaurant.Level;

// The numbers stand in tables, saves and messages: they never change.

/// <summary>The sides of a level.</summary>
public enum PlayerType { Player, Opponent }

public enum BattleType { Pve = 1, PveWithRobot = 2, Pvp = 3 }

/// <summary>What a level counts towards its stars.</summary>
public enum LevelGoal { Undefined, Gold, Like, Dish, Heart, Tips, Combo, GoalTime }

public enum LevelType { Normal = 1, SpecialRule = 2 }

public enum LimitType { NoAwayVisitors, NoTrash, NoBurn }

/// <summary>What ends the level: its clock or its last customer.</summary>
public enum SideGoal { Time, Customer }

public enum SpecialRulesType { None, Bomb }

public enum SpecificMissionType { None, FastDelivery, RushHour, ExtremeHunger, HeartyBrunch, Common }

/// <summary>Whether the two sides of a level share the kitchen and the customers.</summary>
public enum ServeCustomerState
{
    None,
    SceneStandaloneAndCustomerStandalone,
    SceneStandaloneAndSharedCustomer,
    SameScreenAndSharedCustomer,
    SameScreenAndCustomerStandalone,
}

public enum ActivityLevelType { None, NotiviceLevel }

/// <summary>How the last attempt ended.</summary>
public enum GameResult { Normal, Win, Failed, Exit }

/// <summary>Which controls of the player are locked.</summary>
public enum OperatingSpace { Normal, DisableAll, DisableShortcutTool }

/// <summary>Colour of a ray of light that flies over the level.</summary>
public enum RayLight { Blue = 0, Green = 1, Orange = 2, Purple = 3, Orange_New = 4 }

/// <summary>What completed an order.</summary>
public enum CompleteOrderType { Normal = 0, Card = 1, SpecialRule = 2 }
