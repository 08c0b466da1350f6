using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Tests.Server;

public sealed class RemoteConfigTests : IDisposable
{
    readonly GameRig _rig = GameRig.InMainScene();
    readonly List<string> _fired = [];

    public RemoteConfigTests() => RemoteConfigManager.Instance.Fired += _fired.Add;

    public void Dispose() => _rig.Dispose();

    void Fetch(string values)
    {
        _rig.Game.Data.Write(RemoteConfigManager.FileName, System.Text.Encoding.UTF8.GetBytes(values));
        RemoteConfigManager.Instance.FetchRemoteConfig();
    }

    string FiredBy(int levels)
    {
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
        Assert.Equal("Rate Rate Offer Rate", FiredBy(3));
        Fetch(
            """
            {"Rate": {"flag": 0, "TriggerType": "MissionCompletion"}, "Offer_Pack": {"flag": 1,
              "TriggerType": "MissionCompletion", "AutoShowTriggerCount": 2}}
            """);
        Assert.Equal("Offer", FiredBy(2));
    }

    [Theory]
    [InlineData("")]
    [InlineData("no json")]
    [InlineData("[1]")]
    [InlineData("null")]
    [InlineData("""{"Rate": 5}""")]
    [InlineData("""{"Rate": {"flag": 99999999999}}""")]
    public void A_damaged_file_changes_nothing(string values)
    {
        Fetch(values);
        Assert.Equal("", FiredBy(2));
    }

    [Fact]
    public void The_player_is_told_the_group_of_an_experiment()
    {
        Fetch("""{"SkipFTUE": {"flag": 0, "TriggerType": "GameStart", "FirebaseExperimentGroup": "A"}}""");
        Assert.Equal("A", GameSave.Current.Get<PlayerBehaviorProfile>().GetFireBaseExperiment("SkipFTUE"));
    }
}
