using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Team.Model;

/// <summary>What the game has to book if the server carries a request out.</summary>
public sealed class TeamDeal
{
    public string Receipt = "";

    /// <summary>Only the account that asked can learn the outcome.</summary>
    public string Player = "";

    public List<RewardItem> Rewards = [];

    /// <summary>A currency or a card.</summary>
    public RewardItem? Price;

    /// <summary>Counts for the team's tasks.</summary>
    public TaskCompleteType? Deed;

    public string MadeAt = "";

    /// <summary>The message whose gift is claimed; 0 for none.</summary>
    public int MsgId;
}

/// <summary>
/// Claims, payments and help whose answer has not come. The server allows each only once, so it is on the disk before it is sent:
/// when the line is cut or the game is killed, the server is asked what became of it, and it is booked late.
/// </summary>
public sealed class OpenDealsProfile : SavedProfile
{
    const string Reason = "LateTeamDeal";
    const float AskAgainAfter = 10;

    /// <summary>Nobody expects the message by then, so it stays longer than others.</summary>
    const float MessageTime = 4;

    public List<TeamDeal> Deals = [];

    /// <summary>Their callers still wait for the answer.</summary>
    readonly HashSet<string> _underWay = [];

    bool _isSettling;

    public static OpenDealsProfile Current => GameSave.Current.Get<OpenDealsProfile>();

    TeamDeal? Unanswered => Deals.Find(deal => deal.Player == UserLogin.Instance.BackendId && !_underWay.Contains(deal.Receipt));

    /// <summary>With a result the deal is the caller's to book, in the same frame. After a failure he books nothing.</summary>
    public async Task<TResult?> Make<TRequest, TResult>(TeamDeal deal, Func<TRequest, Task<TResult?>> send, TRequest request)
        where TRequest : ClientRequest
        where TResult : class
    {
        if (UserLogin.Instance.BackendId.Length == 0) return await send(request);   // fails unsent
        deal.Player = UserLogin.Instance.BackendId;
        deal.Receipt = Guid.NewGuid().ToString("N");
        deal.MadeAt = TimeKit.GetServerTimeUtc().ToUnifiedString();
        request.Receipt = deal.Receipt;
        Deals.Add(deal);
        _underWay.Add(deal.Receipt);
        GameSave.StoreCacheFile(true);
        var result = await send(request);
        _underWay.Remove(deal.Receipt);
        if (result == null) SettleUnanswered();
        else Close(deal);
        return result;
    }

    /// <summary>Goes on asking in the background until the server has told.</summary>
    public void SettleUnanswered()
    {
        if (!_isSettling) Work.Start(Settle, nameof(OpenDealsProfile));
    }

    /// <summary>The caller has learnt in another way that it was done, and books it.</summary>
    public void Forget(TaskCompleteType deed)
    {
        Deals.RemoveAll(deal => deal.Deed == deed);
        SaveToCache();
    }

    async Task Settle()
    {
        _isSettling = true;
        try
        {
            while (Unanswered is { } deal)
            {
                var outcome = await ServerHttpApiAsync.SettleReceiptAsync(new() { Asked = deal.Receipt });
                if (outcome?.IsDone is not { } isDone) await Clock.Real.Delay(AskAgainAfter);
                else if (Close(deal) && isDone) Book(deal);
            }
        }
        finally { _isSettling = false; }
    }

    /// <summary>Reaches the disk together with the booking. False when another save has been loaded meanwhile.</summary>
    bool Close(TeamDeal deal)
    {
        var wasOpen = Deals.RemoveAll(open => open.Receipt == deal.Receipt) > 0;
        SaveToCache();
        return wasOpen;
    }

    static void Book(TeamDeal deal)
    {
        if (deal.Price is { } price) Pay(price);
        if (deal.Deed == TaskCompleteType.ETT_TeamRequest) TeamManager.Counters.OnTeamRequest(deal.MadeAt);
        if (deal.Deed is { } deed) GameSave.Current.Get<TeamTaskProfile>().SetTaskProgress(deed, 1, SetValueMethod.Add);
        if (deal.Rewards.Count > 0) RewardHelperNew.GrantUnseen(deal.Rewards, Reason);
        else GameSave.StoreCacheFile(true);
        ShowOutcome(deal);
    }

    /// <summary>The team's pages still offer what has been done now, and its chat lacks what the player has sent.</summary>
    static void ShowOutcome(TeamDeal deal)
    {
        var team = TeamManager.Instance;
        if (team.Chat.GetMessageByMsgId(deal.MsgId) is { } message)
        {
            message.GiftsClaimed = true;
            TeamEventDefine.MessageListChanged.SendEventMessage(false);
        }
        if (team.IsInitializedTeamData) Work.Start(team.GetTeamLobby, nameof(OpenDealsProfile));
        Work.Start(() => TeamCatchUp.Messages(team), nameof(OpenDealsProfile));
        Work.Start(() => Tell(deal.Price == null && deal.Rewards.Count > 0 ? "TEAM_LATE_REWARD" : "TEAM_LATE_PAYMENT"));
    }

    /// <summary>On the street, where the player has the time for it.</summary>
    static async Task Tell(string key)
    {
        await Clock.Real.Until(() =>
            SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain && !Game.Current.Get<SceneSwitch>().IsRunning);
        UIWindowHelper.ShowTips(StringUtils.GetLocalizedString(key), MessageTime);
    }

    /// <summary>As much as the player still has.</summary>
    static void Pay(RewardItem price)
    {
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        if (price.ItemEntry is CardEntry card)
        {
            TeamManager.Counters.OnDonateBooster(card);
            GameSave.Current.Get<PersistenceProfile>().DonateCard(card.Id, price.Amount);
        }
        else purse.UseConsumable(price.Id, Reason, Math.Min(price.Amount, purse.GetCount(price.Id)));
    }
}
