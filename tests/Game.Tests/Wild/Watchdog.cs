using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Torvik.Quenbar.Server.Start;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Tests.Wild;

/// <summary>Looks at one run of the game after every frame, and tells what must never be.</summary>
sealed partial class Watchdog : ILogSink, IDisposable
{
    /// <summary>Seconds; two requests in a row may each wait for a silent server.</summary>
    const double LongestBlock = 35;

    const string Probe = "Probe";

    /// <summary>Statistics, and what moves on by the clock: it may change in the frame of a deed without belonging to it.</summary>
    static readonly string[] Unchecked = ["PlayerBehaviorProfile", nameof(WelcomePackProfile), nameof(TreasureChestProfile)];

    readonly WatchedFolder _data;
    readonly Action<string> _report;
    readonly LastingFaults _lasting;
    readonly List<string> _gaps = [];
    int _blockedFrames;
    bool _hasSaved;
    JsonNode? _before;

    public Watchdog(Game game, WatchedFolder data, Action<string> report)
    {
        _data = data;
        _report = report;
        _lasting = new(game, report);
        game.LogSink = this;
        data.Saved += OnSaved;
    }

    public void Dispose() => _data.Saved -= OnSaved;

    public void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Error && !NoFault().IsMatch(text)) _report(text);
    }

    public void AfterFrame()
    {
        _lasting.AfterFrame();
        _blockedFrames = UITouchController.IsEnabled ? 0 : _blockedFrames + 1;
        if (_blockedFrames == Game.StepsOf(LongestBlock)) _report("Touch does not come back");
        if (!_hasSaved) _gaps.ForEach(_report);   // a profile that asks for a write gets it in the next frame
        _gaps.Clear();
        if (!_hasSaved) return;
        _hasSaved = false;
        CheckStock();
        CheckIsWhole(Read(_data.Read(DataSaver.DefaultSaveFile)!));
    }

    void OnSaved() => _hasSaved = true;

    void CheckStock()
    {
        var bag = GameSave.Current.Get<PersistenceProfile>();
        var counts = GameSave.Current.Get<ConsumablesProfile>().Entries.Select(item => (item.Id, item.Count))
            .Concat(bag.CardEntries.Select(card => (card.Id, card.Count)))
            .Concat(bag.ShortcutProps.Select(booster => (booster.Id, booster.Count)));
        foreach (var (id, count) in counts.Where(item => item.Count < 0)) _report($"The player has {count} of {id}");
    }

    /// <summary>
    /// A cut leaves the last save behind. If that holds the gold of a deed but not its mark, or the price but not the goods,
    /// something is paid twice or lost: so a save that changes what the player owns holds all that the game knows in that frame.
    /// </summary>
    void CheckIsWhole(JsonNode stored)
    {
        var before = _before;
        _before = stored;
        string[] owned = [nameof(ConsumablesProfile), nameof(PersistenceProfile), "PlayerGrowthProfile"];
        if (before == null || owned.All(key => JsonNode.DeepEquals(before[key], stored[key]))) return;
        if (!GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel) return;   // he may just have deleted all
        if (UISystem.Current.IsShowingWindow(nameof(GameStartWindow))) return;   // the calendar is catching up
        foreach (var profile in GameSave.Current.RuntimeDataCollection.Where(profile => !Unchecked.Contains(profile.Key)))
            DataSaver.SaveToCache(profile.Key, profile, Probe);
        foreach (var (key, live) in Read(DataSaver.LoadRawBytesFromCache(Probe)).AsObject())
        {
            var behind = live!.AsObject().Where(field => !JsonNode.DeepEquals(field.Value, stored[key]?[field.Key])).ToList();
            foreach (var (name, value) in behind) _gaps.Add($"The save lacks {key}.{name}\n{Tail(stored[key]?[name], value)}");
        }
    }

    /// <summary>Whether a show is still to be seen, and how far the strip of the main screen has been filled, is no possession.</summary>
    static JsonNode Read(byte[] save) => JsonNode.Parse(MarkOfShow().Replace(Encoding.UTF8.GetString(save), "false"))!;

    /// <summary>Both, from a little before their first difference.</summary>
    static string Tail(JsonNode? stored, JsonNode? live)
    {
        var (one, other) = (stored?.ToJsonString() ?? "", live?.ToJsonString() ?? "");
        var from = Math.Max(0, one.AsSpan().CommonPrefixLength(other) - 40);
        return $"stored: {one[from..]}\nlive: {other[from..]}";
    }

    [GeneratedRegex(@"(?<=""IsNeed(PlayUpgradeAnimInUI|DisplayUnlockShopGiftEffect)"":)true|(?<=""MainWindowLastDisplayExp"":)\d+")]
    private static partial Regex MarkOfShow();

    /// <summary>A server that refuses or is away (its own faults come as mistakes), and a sound that has to cut another short.</summary>
    [GeneratedRegex(@"^\[HttpApi\]: 请求\S+发生错误|服务器数据失败|^\S*ServerHttpException|上传存档文件发生异常|文件上传失败|更新名称 失败"
        + "|^Entity File Operation Pending$|(获取|更新)玩家数据失败|LastFetchStatus = Failure|^Connection (reset|refused)$|^Request timeout$"
        + "|^HTTP 401$|No CanUse")]
    private static partial Regex NoFault();
}
