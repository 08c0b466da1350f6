/*
 * Names step ids that the guide classes single out, as constants so that they can stand in switch
 * cases and patterns; a value that no longer equals its step's id switches the special behaviour
 * off without an error.
 */
namespace Torvik.Quenbar.Tutorial;

/// <summary>The steps that do more than their row of the table says.</summary>
public static class GuideIds
{
    public const int Welcome = 32000011;
    /// <summary>
    /// A tap on this step's target collects the money instead of going to a tap responder.
    /// </summary>
    public const int CollectMoney = 32000012;
    public const int Patience = 32000032;
    public const int FirstJuice = 32000033;
    public const int CardIsFull = 32000041;
    /// <summary>
    /// GuideWindow keeps the dialogue of the step before on the screen in this one.
    /// </summary>
    public const int CardExplained = 32000043;
    public const int ChooseName = 32000071;
    public const int TakeCard = 32000081;
    public const int MeetBoss = 32000092;
    public const int BeatBoss = 32000095;
    public const int FirstTrophies = 32000102;
    public const int BossServes = 32000121;
    public const int FirstNoodles = 32000131;
    public const int FirstDoughnut = 32000141;
    public const int FirstGrill = 32000161;
    public const int Upgrade = 32000181;
    public const int UpgradeTap = 32000182;
    public const int FreeBox = 32000232;
    public const int BoosterGift = 32000271;
    public const int FreeSpin = 32000282;
    public const int Berries = 32000291;
    public const int Chocolate = 32000321;
    public const int FirstWaffle = 32000341;
    public const int FirstEnergy = 32000351;
    public const int Ice = 32000361;
    public const int Rocket = 32000401;
    public const int RocketAgain = 32000402;
    public const int Cake = 32000411;
}
