/*
 * Prepares the stage for particular guide steps and plays their short effects. GuideWindow calls
 * CheckSpecialPreAction before it pauses the level and looks up the targets, so that guests and
 * dishes made here can be found and lit. ShowSpecialEffect follows once the dialogue has come in.
 * Both choose by step id, and an id without a case passes through with a completed task. The class
 * keeps no state of its own.
 */
using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tutorial;

/// <summary>What some steps set up before they are shown, and the little shows of others.</summary>
static class GuideSpecialActions
{
    const string Fireworks = "Assets/Game/Effect/Prefab/Effect_yanhua.prefab";
    const string FirstDevice = "Container/WorkTable_1/Devices/Device_1/Pos_1";
    const string FirstPlate = "Container/WorkTable_1/Containers/Container1";
    const int Waffle = FirstItems.Waffle, Juice = FirstItems.Juice;
    const int SyrupWaffle = 24001002, BerryWaffle = 24001003, IcedJuice = 24001006;
    const int GrilledDish = 24004005;
    const int AnySeat = -1;
    const float NormalMood = -1, AngryMood = 0.1f, ImpatientMood = 0.2f;
    const float FireworksScale = 200, PatienceTime = 2;

    /// <summary>
    /// Steps that neither seat guests nor lay dishes do not touch this, so they also work without a
    /// level. The exception reaches the window's Guarded, which ends the guide as a skip does.
    /// </summary>
    static LevelManager Level => LevelManager.Instance ?? throw new InvalidOperationException("This step needs a kitchen");

    public static Task CheckSpecialPreAction(GuideEntry step)
    {
        switch (step.Id)
        {
            case GuideIds.Welcome:
                return ShowFireworks();
            case GuideIds.TakeCard or GuideIds.BossServes:
                GameSave.Current.Get<PersistenceProfile>().GetCard(FirstItems.FoodTrucksCard, FirstItems.Count, force: true);
                break;
            case GuideIds.Upgrade:
                GiveUpgradeMoney();
                break;
            default:
                // A step can need both, such as FirstGrill: a guest who orders and a dish already
                // on the device.
                SeatGuests(step);
                LayDish(step.Id);
                break;
        }
        return Task.CompletedTask;
    }

    public static Task ShowSpecialEffect(GuideEntry step, HighLightMaskData? first, IOwner owner)
    {
        if (step.Id == GuideIds.CardIsFull && first?.Obj is OperatingSpaceCardTool tool) tool.CardItem.ShowCardIconJump();
        // The window awaits this, so in Patience no tap counts until the mood has sunk. Without a
        // guest the two seconds pass all the same.
        return step.Id == GuideIds.Patience ? ShowPatience(first?.Thing?.Get<CustomerEntity>(), owner) : Task.CompletedTask;
    }

    static void SeatGuests(GuideEntry step)
    {
        switch (step.Id)
        {
            case GuideIds.FirstNoodles or GuideIds.FirstDoughnut or GuideIds.Ice or GuideIds.FirstGrill or GuideIds.Berries:
                // The dish id comes from the step's data; a missing or non-numeric first parameter
                // throws and so ends the guide.
                Seat(1, [int.Parse(step.ExtendParam[0], CultureInfo.InvariantCulture)]);
                break;
            case GuideIds.FirstWaffle:
                Seat(1, [Waffle]);
                break;
            case GuideIds.FirstJuice:
                // the guest of the step before has lost his patience only for show
                foreach (var guest in Level.CustomerManager.GetWaitingCustomers(PlayerType.Player)) SetMood(guest, 1);
                Seat(AnySeat, [Juice]);
                break;
            case GuideIds.FirstEnergy:
                Seat(0, [Waffle], energy: 1);
                break;
            case GuideIds.Rocket:
                Seat(1, [Juice, Juice, Waffle]);
                Seat(2, [Waffle, BerryWaffle, BerryWaffle]);
                Seat(3, [IcedJuice, Juice, Waffle]);
                break;
            case GuideIds.Cake:
                Seat(0, [SyrupWaffle], AngryMood);
                Seat(1, [Juice], AngryMood);
                Seat(2, [BerryWaffle], AngryMood);
                Seat(3, [IcedJuice, Waffle], AngryMood);
                break;
        }
    }

    static void LayDish(int stepId)
    {
        if (stepId == GuideIds.FirstGrill) Put(GrilledDish, FirstDevice);
        else if (stepId is GuideIds.Berries or GuideIds.FirstEnergy) Put(Waffle, FirstPlate);

        // Nothing is laid, and no error raised, if the path or its container is missing.
        static void Put(int dish, string path) => Level.WorkTable.Find(path)?.Get<ProductContainer>()?.ForceReceivedDish(dish);
    }

    static void Seat(int seat, List<int> order, float mood = NormalMood, int energy = 0) =>
        Level.CustomerManager.ForceCreateCustomer(order, mood, seat, energy);

    static async Task ShowFireworks()
    {
        // Without a top window there are no fireworks, and the step goes on.
        if (UISystem.Current.GetTopWindow()?.Content is not { } content) return;
        var sky = content.Insert(new Graph { Position = content.Size / 2 }, 1);   // behind the bubble
        await UiToolkitUtils.CreateObjectToGraph(Fireworks, sky, FireworksScale);
        SEManager.Instance.Play(SoundEffect.FireWork);
    }

    static void GiveUpgradeMoney()
    {
        var level = GameSave.Current.Get<RestaurantProfile>().GetEntityLevel(FirstItems.WaffleIron);
        var (gold, gems) = RestaurantProfile.GetWorkTableUpgradeGoldAndDiamond(FirstItems.WaffleIron, level);
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        foreach (var (currency, cost) in (ReadOnlySpan<(int, int)>)[(SharedConsts.CoinId, gold), (SharedConsts.GemId, gems)])
        {
            // The shortfall alone is given: with a cost of 500 and a purse of 320 it is 180, and
            // with 500 or more in the purse nothing is added or announced.
            if (cost - purse.GetCount(currency) is not (> 0 and var missing)) continue;
            purse.AddConsumable(currency, nameof(GuideWindow), missing);
            GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(currency);   // nothing flies: the counters follow now
        }
    }

    /// <summary>
    /// The rate falls from 1 to 0.2 within two seconds, and each tick sets the mood anew. The step
    /// FirstJuice puts it back to 1.
    /// </summary>
    static async Task ShowPatience(CustomerEntity? guest, IOwner owner) =>
        await Tween.Value(1, ImpatientMood, PatienceTime, rate => SetMood(guest, rate)).SetTarget(owner);

    static void SetMood(CustomerEntity? guest, float rate)
    {
        // The tween may outlast the guest's waiting; its remaining ticks then do nothing.
        if (guest is not { IsWaiting: true }) return;
        guest.ModifyMoodWithMaxMood(rate);
        guest.UpdateMood();
    }
}
