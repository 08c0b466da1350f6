/*
 * Describes the messages of a frame-based duel, with short JSON names. A frame update holds a
 * frame number and a list of events; an event's payload stays raw JSON until Get turns it into one
 * of the FrameEvent records. The CMsg records carry a player's profile, readiness with the
 * restaurant's set-up, served orders and scores. Two of them double as events by inheritance.
 */
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Torvik.Quenbar.Protocol.Frames;

/// <summary>This and all below belong to the older frame protocol. Nothing sends or reads them today.</summary>
public sealed class SMsgPlayerAccepted
{
    /// <summary>
    /// The attribute's text is the name in JSON, so the field can be renamed freely but the text
    /// can't be changed on one side alone. System.Text.Json passes over fields unless its options
    /// include them or they are marked with JsonInclude.
    /// </summary>
    [JsonPropertyName("pId")] public int PlayerId;
    [JsonPropertyName("pSId")] public string PlayerSessionId = "";
}

public sealed class SMsgMatchSetting
{
    [JsonPropertyName("rId")] public int RestaurantId;
    [JsonPropertyName("m")] public int Mode;
}

/// <summary>
/// It has no members: its arrival is the whole message. SMsgMatchEnd works the same way.
/// </summary>
public sealed class SMsgMatchStart;

public sealed class SMsgMatchEnd;

public sealed class SMsgFrameUpdate
{
    [JsonPropertyName("fId")] public int FrameId;
    [JsonPropertyName("evts")] public List<FrameEvent> Events = [];
}

public sealed class FrameEvent
{
    [JsonPropertyName("e")] public FrameEvent? Event;
    [JsonPropertyName("p")] public JsonObject? Payload;

    /// <summary>
    /// The payload doesn't tell its own type, so the caller must know which record fits before
    /// asking. The result can be null.
    /// </summary>
    public T? Get<T>() where T : class => WireJson.Convert<T>(Payload);
}

public sealed class FrameEventNewCustomer
{
    [JsonPropertyName("cId")] public int CustomerId;
    [JsonPropertyName("charId")] public int CharacterId;
    [JsonPropertyName("sId")] public int SeatId;
    [JsonPropertyName("ords")] public List<Order> Orders = [];
    [JsonPropertyName("md")] public int Mood;
    [JsonPropertyName("wt")] public int WaitTime;
    [JsonPropertyName("et")] public int EnterTime;
}

public sealed class FrameEventCustomerUpdate
{
    [JsonPropertyName("cId")] public int CustomerId;
    [JsonPropertyName("sts")] public CustomerStatus Status;
    [JsonPropertyName("md")] public int Mood;
}

public sealed class FrameEventScoreUpdate
{
    [JsonPropertyName("pId")] public int PlayerId;
    [JsonPropertyName("scr")] public int Score;
}

public sealed class Order
{
    [JsonPropertyName("dId")] public int DishId;
    [JsonPropertyName("en")] public string Energy = "";
    /// <summary>
    /// Pending is 0, so an order without a status counts as not yet served.
    /// </summary>
    [JsonPropertyName("sts")] public OrderStatus Status;
}

public sealed class CMsgPlayerProfile
{
    [JsonPropertyName("pId")] public int PlayerId;
    [JsonPropertyName("rId")] public int MaxRestaurantId;
}

public sealed class CMsgPlayerReady
{
    [JsonPropertyName("pId")] public int PlayerId;
    /// <summary>
    /// The set-up nests three deep: the configuration lists customers, each customer lists orders,
    /// and each order names a dish. The lists start empty, not null.
    /// </summary>
    [JsonPropertyName("rCfg")] public RestaurantConfig RestaurantConfig = new();
}

public sealed class RestaurantConfig
{
    [JsonPropertyName("cInt")] public int CustomerInterval;
    [JsonPropertyName("cWait")] public int CustomerWaitTime;
    [JsonPropertyName("cOrds")] public List<CustomerOrder> CustomerOrders = [];
}

public sealed class CustomerOrder
{
    [JsonPropertyName("charId")] public int CharacterId;
    [JsonPropertyName("ords")] public List<Order> Orders = [];
}

/// <summary>
/// Not sealed because FrameEventServeOrder inherits it: a field added or renamed here changes the
/// event as well. CMsgScoreUpdate and FrameEventPlayerScoreUpdate are tied in the same way.
/// </summary>
public class CMsgServeOrder
{
    [JsonPropertyName("pId")] public int PlayerId;
    [JsonPropertyName("cId")] public int CustomerId;
    [JsonPropertyName("dId")] public int DishId;
}

public class CMsgScoreUpdate
{
    [JsonPropertyName("pId")] public int PlayerId;
    [JsonPropertyName("scr")] public int Score;
    [JsonPropertyName("ern")] public int Earning;
    [JsonPropertyName("tip")] public int Tip;
    [JsonPropertyName("cmb")] public int Combo;
    [JsonPropertyName("bst")] public int Booster;
}

public sealed class FrameEventServeOrder : CMsgServeOrder;

public sealed class FrameEventPlayerScoreUpdate : CMsgScoreUpdate;

public enum OrderStatus
{
    Pending = 0,
    Served = 1,
}

public enum CustomerStatus
{
    Entering = 0,
    WaitingOrder = 1,
    Left = 2,
}

public enum FrameEventKind
{
    /// <summary>
    /// Counts from 1, so 0 is no kind, whereas 0 is a real state in OrderStatus and CustomerStatus.
    /// </summary>
    NewCustomer = 1,
    CustomerUpdate = 2,
    ServeOrder = 3,
    ScoreUpdate = 4,
}
