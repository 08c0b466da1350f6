/*
 * Feeds the remote configuration made-up answers and checks which events then fire. Fetch swaps
 * the server's answer, moves real time forward and asks; FiredBy triggers finished missions and
 * returns the names heard through Fired, in order.
 */
using System.Text;
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tests.Server;

public sealed class RemoteConfigTests : IDisposable
{
    readonly GameRig _rig = GameRig.InMainScene();
    readonly List<string> _fired = [];

    public RemoteConfigTests() => RemoteConfigManager.Instance.Fired += _fired.Add;

    public void Dispose() => _rig.Dispose();

    /// <param name="after">Seconds since the last fetch.</param>
    void Fetch(string values, double after = 180)
    {
        _rig.Link().Interfere = (request, handle) =>
            request.Url == ApiCalls.Config ? new(200, Encoding.UTF8.GetBytes(values)) : handle(request);
        // The clock has to move before the fetch, because one that comes less than three minutes
        // after the last is not sent.
        _rig.Game.Step(real: after);
        RemoteConfigManager.Instance.FetchRemoteConfig();
        _rig.Run(0.1);
    }

    string FiredBy(int levels)
    {
        // Names from earlier calls are dropped, so the result covers just these triggers.
        _fired.Clear();
        for (var i = 0; i < levels; i++) RemoteConfigManager.Instance.Trigger(TriggerType.MissionCompletion);
        return string.Join(" ", _fired);
    }

    [Fact]
    public void Events_fire_each_time_or_every_so_many_times_until_they_are_switched_off()
    {
        Fetch(
            """
            {"Offer_Pack": {"flag": 1, "TriggerType": "MissionCompletion", "AutoShowTriggerCount": "3"},
              "Rate": {"flag": "1", "TriggerType": 2, "AutoShowTriggerCount": 0}}
            """);
        // A count of 0 fires each time and "3" at the third mission, where Offer comes first, as
        // in the JSON. Numbers and text are both accepted for a field.
        Assert.Equal("Rate Rate Offer Rate", FiredBy(3));
        Fetch(
            """
            {"Rate": {"flag": 0, "TriggerType": "MissionCompletion"}, "Offer_Pack": {"flag": 1,
              "TriggerType": "MissionCompletion", "AutoShowTriggerCount": 2}}
            """);
        Assert.Equal("Offer", FiredBy(2));
    }

    [Fact]
    public void The_server_is_asked_at_most_every_three_minutes_and_may_send_a_value_as_text()
    {
        const string Values = """{"Rate": "{\"flag\": 1, \"TriggerType\": 2, \"AutoShowTriggerCount\": 0}"}""";
        // At 170 seconds nothing is fetched, so nothing fires. That try must not restart the wait:
        // ten more seconds bring it past 180.
        Fetch(Values, after: 170);
        Assert.Equal("", FiredBy(1));
        Fetch(Values, after: 10);
        Assert.Equal("Rate", FiredBy(1));
    }

    /// <summary>
    /// From no JSON at all, through JSON of the wrong shape, to a flag too large for a 32-bit
    /// integer.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("no json")]
    [InlineData("[1]")]
    [InlineData("null")]
    [InlineData("""{"Rate": 5}""")]
    [InlineData("""{"Rate": {"flag": 99999999999}}""")]
    public void A_damaged_answer_changes_nothing(string values)
    {
        Fetch(values);
        Assert.Equal("", FiredBy(2));
    }

    [Fact]
    public void The_player_is_told_the_group_of_an_experiment()
    {
        // The flag is 0, yet the group is recorded: it does not depend on the event being switched
        // on.
        Fetch("""{"SkipFTUE": {"flag": 0, "TriggerType": "GameStart", "RemoteExperimentGroup": "A"}}""");
        Assert.Equal("A", GameSave.Current.Get<PlayerBehaviorProfile>().GetRemoteExperiment("SkipFTUE"));
    }
}
