/*
 * Plain data for one duel: the running reports, the item and emote messages, and the lists of
 * scores. Players appear here by a small logical id. PlayerLogicalId and MessagePlayerAccepted tie
 * that number to a player session, and PlayerScore refers back to it. The records check nothing
 * themselves; DuelRules holds the ranges for emotes and scores.
 */
namespace Torvik.Quenbar.Protocol;

public sealed class MessagePlayerStatistics
{
    /// <summary>The highest that was passed.</summary>
    public int Region;
}

public sealed class MessageNewScore
{
    public int Score;
    public int Combo;
    public int Tips;
    public int PetAssist;
    public int Earnings;
    public int Skill;
}

public sealed class MessageEmoji
{
    /// <summary>
    /// A logical id as PlayerLogicalId assigns it, not a user id. Emotes count from 1, so an
    /// EmojiId left at 0 names none.
    /// </summary>
    public int LogicalId;
    public int EmojiId;
}

public sealed class MessageUseItem
{
    public int LogicalId;
    public int TargetLogicalId;
    public int ItemId;
    public float Value;
}

public sealed class MessageLevelStart
{
    public List<PlayerLogicalId> LogicalIds = [];
}

/// <summary>The number that a player has in one duel.</summary>
public sealed class PlayerLogicalId
{
    public string PlayerSessionId = "";
    public int LogicalId;
}

public sealed class MessagePlayerAccepted
{
    public string PlayerSessionId = "";
    public int LogicalId;
}

public sealed class MessageLevelScore
{
    public List<PlayerScore> Scores = [];
}

public sealed class MessageGameEnd
{
    public List<PlayerScore> Scores = [];
}

public sealed class PlayerScore
{
    /// <summary>The player's logical id.</summary>
    public int Id;

    public int Score;
    public int Combo;
    public int Tips;
    public int Earnings;
    public int Skill;
}

/// <summary>The codes of the older frame protocol. Only the test scenes use them.</summary>
public enum MsgOpCode
{
    /// <summary>
    /// The numbers are written out because they skip from 10 to 17: without its value
    /// CMsgPlayerProfile would become 11.
    /// </summary>
    MsgPing = 1,
    MsgPong = 2,
    SMsgSessionEnded = 3,
    SMsgPlayerConnected = 4,
    SMsgPlayerDisconnected = 5,
    SMsgPlayerAccepted = 6,
    SMsgMatchSetting = 7,
    SMsgMatchStart = 8,
    SMsgMatchEnd = 9,
    SMsgMatchUpdate = 10,
    CMsgPlayerProfile = 17,
    CMsgPlayerReady = 18,
    CMsgServeOrder = 19,
    CMsgScoreUpdate = 20,
    CMsgBoosterUsed = 21,
    CMsgPerkUsed = 22,
}
