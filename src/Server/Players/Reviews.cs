/*
 * Stores review texts of limited length, one row for each, and counts a player's recent rows
 * before it accepts another.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>What players write about the game, for whoever runs the server to read in the table "reviews".</summary>
sealed class Reviews : Feature
{
    const int Longest = 4000;
    const int MostPerDay = 20;

    public override IEnumerable<SchemaStep> Schema =>
    [
        new("reviews",
            """
            CREATE TABLE reviews (player TEXT NOT NULL, sent BIGINT NOT NULL, review TEXT NOT NULL);
            CREATE INDEX reviews_by_player ON reviews (player, sent);
            """),
    ];

    public override void Map(Routes routes) => routes.Map<SendReviewRequest, ResultEmpty>(ApiCalls.SendReview, Send);

    static ResultEmpty Send(Call call, SendReviewRequest request)
    {
        // The window slides over the last 86400 seconds and does not restart at midnight. Rows
        // dated later than now are not counted.
        var today = call.Db.ExecuteScalar<int>(
            "SELECT count(*) FROM reviews WHERE player = @Player AND sent BETWEEN @Now - 86400 AND @Now", new { call.Player, call.Now });
        // With 19 reviews in the window one more is accepted; with 20 it is refused.
        if (today >= MostPerDay) throw new Refusal("That is enough for today");
        // The text is checked while the parameters are built, so before the INSERT runs.
        call.Db.Execute(
            "INSERT INTO reviews (player, sent, review) VALUES (@Player, @Now, @review)",
            new { call.Player, call.Now, review = Require.Text(request.Review, 1, Longest, "the review") });
        return new();
    }
}
