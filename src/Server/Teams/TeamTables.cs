/*
 * Creates the database tables for teams, their members, messages, requests and allowances, and
 * reads the content tables that rule them. The schema is a list of named steps, and the second
 * alters a table that the first creates, so their order matters. Each content property reads its
 * table at first use and then hands out the same object. TaskRewards joins two such tables, and
 * TeamValues turns a sum of XP into a level.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>Where teams are stored, and the values of the game's tables that hold for them.</summary>
sealed class TeamTables : Feature
{
    public const int XpItem = 11080121;
    public const int ActivityItem = 11090131;

    /// <summary>
    /// The keys carry rules of their own: player alone is the key of team_members, so nobody can be
    /// in two teams, while a player may ask several teams but each only once. The key of
    /// team_claims likewise allows one claim per message and player. Columns added by a later step
    /// need a default, because rows may exist by then.
    /// </summary>
    public override IEnumerable<SchemaStep> Schema =>
    [
        new("teams",
            """
            CREATE TABLE teams (
                id BIGINT PRIMARY KEY, owner TEXT NOT NULL, country_code TEXT NOT NULL, week BIGINT NOT NULL,
                name TEXT NOT NULL DEFAULT '', lower_name TEXT NOT NULL DEFAULT '', logo BIGINT NOT NULL DEFAULT 0,
                type TEXT NOT NULL DEFAULT '', requirement BIGINT NOT NULL DEFAULT 0, description TEXT NOT NULL DEFAULT '',
                welcome TEXT NOT NULL DEFAULT '', auto_remove BIGINT NOT NULL DEFAULT 0, notice TEXT NOT NULL DEFAULT '',
                xp BIGINT NOT NULL DEFAULT 0, activity BIGINT NOT NULL DEFAULT 0, donations BIGINT NOT NULL DEFAULT 0);
            CREATE TABLE team_members (
                player TEXT PRIMARY KEY, team BIGINT NOT NULL, joined BIGINT NOT NULL, join_message BIGINT NOT NULL DEFAULT 0,
                stars_before BIGINT NOT NULL, activity BIGINT NOT NULL DEFAULT 0, helps BIGINT NOT NULL DEFAULT 0);
            CREATE INDEX team_members_by_team ON team_members (team);
            CREATE TABLE team_cards (
                player TEXT NOT NULL, quality BIGINT NOT NULL, given BIGINT NOT NULL, taken BIGINT NOT NULL, PRIMARY KEY (player, quality));
            CREATE TABLE team_requests (
                id BIGINT PRIMARY KEY, team BIGINT NOT NULL, player TEXT NOT NULL, made BIGINT NOT NULL, UNIQUE (player, team));
            CREATE TABLE team_invitations (
                id BIGINT PRIMARY KEY, team BIGINT NOT NULL, player TEXT NOT NULL, made BIGINT NOT NULL, UNIQUE (player, team));
            CREATE TABLE team_messages (
                id BIGINT PRIMARY KEY, team BIGINT NOT NULL, type BIGINT NOT NULL, sender TEXT NOT NULL, sender_name TEXT NOT NULL,
                receiver TEXT NOT NULL, content TEXT NOT NULL, gifts TEXT NOT NULL, sent BIGINT NOT NULL);
            CREATE INDEX team_messages_by_team ON team_messages (team, id);
            CREATE INDEX team_messages_by_type ON team_messages (type, sent);
            CREATE TABLE team_claims (message BIGINT NOT NULL, player TEXT NOT NULL, PRIMARY KEY (message, player));
            CREATE TABLE allowances (
                player TEXT NOT NULL, deed TEXT NOT NULL, ends BIGINT NOT NULL, used BIGINT NOT NULL, PRIMARY KEY (player, deed));
            """),
        // hours for which the server has run since a member was last seen: while it is off, nobody can come
        new("teams_count_absence",
            """
            ALTER TABLE team_members ADD COLUMN absent BIGINT NOT NULL DEFAULT 0;
            ALTER TABLE team_members ADD COLUMN noted_seen BIGINT NOT NULL DEFAULT 0;
            """),
    ];

    /// <summary>
    /// Kept as long as this object lives, so a change of the content is not seen after the first
    /// read.
    /// </summary>
    public TeamValues Values => field ??= Server.Content.Read<TeamValues>("Tables/TeamRules");

    public TeamOffers Offers => field ??= Server.Content.Read<TeamOffers>("Tables/Team");

    public List<Badge> Badges => field ??= Server.Content.Rows<Badge>("Tables/TeamBadge");

    public List<Card> Cards => field ??= Server.Content.Rows<Card>("Tables/Card");

    /// <summary>All that team tasks pay.</summary>
    public List<RewardData> TaskRewards => field ??=
    [
        .. from task in Server.Content.Rows<TaskRow>("Tables/DailyTasks")
           where task.Type == "TeamDaily"
           join bundle in Server.Content.Rows<Bundle>("Tables/RewardBundle") on task.Reward.Id equals bundle.Id
           from reward in bundle.BundledRewards
           select reward,
    ];

    /// <summary>
    /// Counts on from Bronze, so Diamond is 4. The default value 0 is none of them.
    /// </summary>
    public enum Quality { Bronze = 1, Silver, Gold, Diamond }

    public sealed record Badge(int Id, int Flag);

    public sealed record Card(int Id, Quality Quality);

    public sealed record TeamOffers(List<Reward> RequestRewardEntries, Requirements TeamEditConfig);

    public sealed record Requirements(int MinRequirement, int MaxRequirement);

    /// <summary>
    /// Only what TaskRewards needs: Type picks the tasks, and Reward.Id leads to the bundle.
    /// </summary>
    sealed record TaskRow(string Type, Reward Reward);

    /// <summary>
    /// The join drops a task whose reward has no bundle of that Id. Two tasks with the same bundle
    /// put its rewards into the list twice.
    /// </summary>
    sealed record Bundle(int Id, List<RewardData> BundledRewards);
}

/// <summary>The table "TeamRules", which explains each value.</summary>
sealed record TeamValues(
    int MaxSize, int AutoRemoveDays, List<int> LevelXp, List<RewardData> LevelGifts, List<RewardData> CheckInRewards,
    List<RewardData> WeeklyRewards, List<TeamDonateInfo> Donations, int TasksPerDay, int MaxHelp, Reward HelperReward,
    List<int> CookCards, List<int> CookEmojis)
{
    /// <summary>
    /// Each number in LevelXp is a total, not the step from the level before. With 100 and 300, a
    /// team has level 1 at 99 XP, level 2 at 100 and level 3 at 300. The count would come out the
    /// same in any order, but NextLevelXp takes the first larger number, so the list must ascend.
    /// </summary>
    public int LevelOf(int xp) => 1 + LevelXp.Count(needed => xp >= needed);

    /// <summary>0 at the top level.</summary>
    public int NextLevelXp(int xp) => LevelXp.FirstOrDefault(needed => xp < needed);
}
