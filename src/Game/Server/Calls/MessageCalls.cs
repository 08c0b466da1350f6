/*
 * Sends, reads and answers messages, including help requests, gifts and donations. A callback
 * method pairs a route from ApiCalls with its request and result types and leaves the sending to
 * Post. The Task forms wrap those methods: Ask where the answer carries data, AskForNothing where
 * it is ResultEmpty. Their result may be null, so callers must check it before use.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

public static partial class ServerHttpApi
{
    /// <summary>
    /// Post takes its result type from onResult, here GetMessagesResult; changing the callback's
    /// type changes what the answer is read as.
    /// </summary>
    public static void GetMessages(GetMessagesRequest request, Action<GetMessagesResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetMessages, request, onResult, onError);

    /// <summary>
    /// Shares SendMessageResult with the emoji, help request and donation messages, so a change to
    /// that type reaches all four.
    /// </summary>
    public static void SendTextMessage(SendTextMessageRequest request, Action<SendMessageResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SendTextMessage, request, onResult, onError);

    public static void SendEmojiMessage(
        SendEmojiMessageRequest request, Action<SendMessageResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SendEmojiMessage, request, onResult, onError);

    public static void SendHelpRequestMessage(
        SendHelpRequestMessageRequest request, Action<SendMessageResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SendHelpRequestMessage, request, onResult, onError);

    /// <summary>
    /// Answers a help request, while SendHelpRequestMessage posts one; it has a result type of its
    /// own, not SendMessageResult.
    /// </summary>
    public static void HelpMessage(HelpMessageRequest request, Action<HelpMessageResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.HelpMessage, request, onResult, onError);

    public static void ClaimHelp(ClaimHelpRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.ClaimHelp, request, onResult, onError);

    public static void ClaimGifts(ClaimGiftsRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.ClaimGifts, request, onResult, onError);

    public static void LikeMessage(LikeMessageRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.LikeMessage, request, onResult, onError);

    /// <summary>
    /// The request type bears the method's own name, without the Request ending the others have.
    /// The answer is empty, so the sender learns nothing about the stored message from it.
    /// </summary>
    public static void SendAllStarRestaurantMessage(
        SendAllStarRestaurantMessage request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SendAllStarRestaurantMessage, request, onResult, onError);

    /// <summary>
    /// Gives ResultEmpty, unlike the text and emoji messages, and is offered with callbacks only,
    /// as the Task forms below leave it out.
    /// </summary>
    public static void SendInGameEventMessage(
        SendInGameEventMessageRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SendInGameEventMessage, request, onResult, onError);

    public static void SendDonateMessage(
        SendDonateMessageRequest request, Action<SendMessageResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SendDonateMessage, request, onResult, onError);

    public static void UpdatePinnedMessage(
        UpdatePinnedMessageRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.UpdatePinnedMessage, request, onResult, onError);
}

public static partial class ServerHttpApiAsync
{
    /// <summary>
    /// The type arguments must match the callback method handed over, or the method group no longer
    /// converts; change both together.
    /// </summary>
    public static Task<GetMessagesResult?> GetMessagesAsync(GetMessagesRequest request) =>
        Ask<GetMessagesRequest, GetMessagesResult>(ServerHttpApi.GetMessages, request, "GetMessages");

    public static Task<SendMessageResult?> SendTextMessageAsync(SendTextMessageRequest request) =>
        Ask<SendTextMessageRequest, SendMessageResult>(ServerHttpApi.SendTextMessage, request, "SendTextMessage");

    public static Task<SendMessageResult?> SendEmojiMessageAsync(SendEmojiMessageRequest request) =>
        Ask<SendEmojiMessageRequest, SendMessageResult>(ServerHttpApi.SendEmojiMessage, request, "SendEmojiMessage");

    public static Task<SendMessageResult?> SendHelpRequestMessageAsync(SendHelpRequestMessageRequest request) =>
        Ask<SendHelpRequestMessageRequest, SendMessageResult>(ServerHttpApi.SendHelpRequestMessage, request, "SendHelpRequestMessage");

    public static Task<HelpMessageResult?> HelpMessageAsync(HelpMessageRequest request) =>
        Ask<HelpMessageRequest, HelpMessageResult>(ServerHttpApi.HelpMessage, request, "HelpMessage");

    /// <summary>
    /// Wraps ClaimHelp, not SendHelpRequestMessage; the method name follows the request type, while
    /// the text given to Ask's helper follows the route.
    /// </summary>
    public static Task<ResultEmpty?> ClaimHelpRequestAsync(ClaimHelpRequest request) =>
        AskForNothing(ServerHttpApi.ClaimHelp, request, "ClaimHelp");

    public static Task<ResultEmpty?> ClaimGiftsAsync(ClaimGiftsRequest request) =>
        AskForNothing(ServerHttpApi.ClaimGifts, request, "ClaimGifts");

    public static Task<SendMessageResult?> SendDonateMessageAsync(SendDonateMessageRequest request) =>
        Ask<SendDonateMessageRequest, SendMessageResult>(ServerHttpApi.SendDonateMessage, request, "SendDonateMessage");

    /// <summary>
    /// AskForNothing fits only callback methods that answer with ResultEmpty; if this call gains a
    /// real result, it has to move to Ask with both types named.
    /// </summary>
    public static Task<ResultEmpty?> UpdatePinnedMessageAsync(UpdatePinnedMessageRequest request) =>
        AskForNothing(ServerHttpApi.UpdatePinnedMessage, request, "UpdatePinnedMessage");
}
