/*
 * Handles the player's own records with the server: stats, profile, attribution, reviews,
 * referrals and purchase receipts. The callback methods hand route, request and callbacks to Post,
 * which takes the result type from onResult. Four of them also have a Task form, which passes the
 * callback method to Ask and may complete with null.
 */
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Server;

public static partial class ServerHttpApi
{
    public static void GetUserStats(GetUserStatsRequest request, Action<GetUserStatsResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetUserStats, request, onResult, onError);

    /// <summary>
    /// Sends stats and gets an empty answer, so the stored values have to be read back with
    /// GetUserStats.
    /// </summary>
    public static void UpdateUserStats(UpdateUserStatsRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.UpdateUserStats, request, onResult, onError);

    public static void GetUserProfile(
        GetUserProfileRequest request, Action<GetUserProfileResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetUserProfile, request, onResult, onError);

    /// <summary>
    /// Uses a route and request type apart from UpdateUserStats, so neither call can stand in for
    /// the other.
    /// </summary>
    public static void UpdateUserData(UpdateUserDataRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.UpdateUserData, request, onResult, onError);

    public static void UpdateUserAttribution(
        UpdateUserAttributionRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.UpdateUserAttribution, request, onResult, onError);

    public static void SendReview(SendReviewRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SendReview, request, onResult, onError);

    /// <summary>
    /// Reports one referral; GetInstallReferrals reads them and ClaimReferralRewards collects what
    /// they earned.
    /// </summary>
    public static void InstallReferral(InstallReferralRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.InstallReferral, request, onResult, onError);

    public static void GetInstallReferrals(
        GetInstallReferralsRequest request, Action<GetInstallReferralsResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.GetInstallReferrals, request, onResult, onError);

    public static void ClaimReferralRewards(
        ClaimReferralRewardsRequest request, Action<ResultEmpty>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.ClaimReferralRewards, request, onResult, onError);

    /// <summary>
    /// Returns a result instead of an empty answer, so the caller can look at the outcome before it
    /// acts on the purchase.
    /// </summary>
    public static void SettleReceipt(SettleReceiptRequest request, Action<SettleReceiptResult>? onResult, Action<ResultError>? onError) =>
        Post(ApiCalls.SettleReceipt, request, onResult, onError);
}

public static partial class ServerHttpApiAsync
{
    /// <summary>
    /// The result may be null, which says nothing about the receipt's outcome; the caller must
    /// handle that case apart from a settled one.
    /// </summary>
    public static Task<SettleReceiptResult?> SettleReceiptAsync(SettleReceiptRequest request) =>
        Ask<SettleReceiptRequest, SettleReceiptResult>(ServerHttpApi.SettleReceipt, request, "SettleReceipt");

    /// <summary>
    /// Names ResultEmpty as Ask's result type instead of going through AskForNothing, and passes no
    /// text.
    /// </summary>
    public static Task<ResultEmpty?> SendReviewAsync(SendReviewRequest request) =>
        Ask<SendReviewRequest, ResultEmpty>(ServerHttpApi.SendReview, request);

    public static Task<GetInstallReferralsResult?> GetInstallReferralsAsync(GetInstallReferralsRequest request) =>
        Ask<GetInstallReferralsRequest, GetInstallReferralsResult>(ServerHttpApi.GetInstallReferrals, request);

    public static Task<ResultEmpty?> ClaimReferralRewardsAsync(ClaimReferralRewardsRequest request) =>
        Ask<ClaimReferralRewardsRequest, ResultEmpty>(ServerHttpApi.ClaimReferralRewards, request);
}
