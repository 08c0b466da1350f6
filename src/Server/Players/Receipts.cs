namespace Torvik.Quenbar.Hosting;

/// <summary>
/// Remembers which requests were carried out, for a game whose answer was lost. Each receipt is decided once: a request
/// that arrives after the game has asked about it is refused.
/// </summary>
sealed class Receipts : Feature
{
    const int Longest = 64;

    /// <summary>For each player; a game asks as soon as it reaches the server again.</summary>
    const int Kept = 200;

    public override IEnumerable<SchemaStep> Schema =>
    [
        new("receipts",
            """
            CREATE TABLE receipts (
                player TEXT NOT NULL, receipt TEXT NOT NULL, done BIGINT NOT NULL, number BIGINT NOT NULL, PRIMARY KEY (player, receipt));
            """),
    ];

    public override void Map(Routes routes) => routes.Map<SettleReceiptRequest, SettleReceiptResult>(ApiCalls.SettleReceipt, Settle);

    /// <summary>Within the request's transaction, so a refusal takes it back.</summary>
    public static void Issue(Call call, string receipt)
    {
        if (!TryDecide(call, receipt, isDone: true)) throw new Refusal("That receipt is settled");
    }

    static SettleReceiptResult Settle(Call call, SettleReceiptRequest request)
    {
        TryDecide(call, request.Asked, isDone: false);
        const string Done = "SELECT done FROM receipts WHERE player = @Player AND receipt = @Asked";
        return new() { IsDone = call.Db.ExecuteScalar<bool>(Done, new { call.Player, request.Asked }) };
    }

    static bool TryDecide(Call call, string receipt, bool isDone)
    {
        Require.Within(receipt.Length, 1, Longest, "The length of the receipt");
        var number = 1 + call.Db.ExecuteScalar<long>(
            "SELECT COALESCE(MAX(number), 0) FROM receipts WHERE player = @Player", new { call.Player });
        call.Db.Execute("DELETE FROM receipts WHERE player = @Player AND number < @oldest", new { call.Player, oldest = number - Kept });
        return 1 == call.Db.Execute(
            "INSERT INTO receipts (player, receipt, done, number) VALUES (@Player, @receipt, @done, @number) ON CONFLICT DO NOTHING",
            new { call.Player, receipt, done = isDone ? 1 : 0, number });
    }
}
