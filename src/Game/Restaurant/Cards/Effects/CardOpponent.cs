namespace Torvik.Quenbar.Restaurant.Cards;

static class CardOpponent
{
    public static int RobotScore => 0;
    public static bool CooksForOurGuests => false;
    public static bool HasReady(int dishId) => dishId == 0;
    public static void GiveAway(int dishId) => Log.Info("" + dishId);
    public static List<(int SeatIndex, float MoodPercent)> WaitingGuests() => [];
}
