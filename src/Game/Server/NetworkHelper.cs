using System.Net.NetworkInformation;

namespace Torvik.Quenbar.Server;

public enum NetworkReachability
{
    NotReachable,
    CarrierData,
    LocalArea,
}

/// <summary>Asks the computer whether it has a network; it never asks a server. One on this computer needs no network.</summary>
public static class NetworkHelper
{
    sealed class Simulation
    {
        public NetworkReachability? Reachability;
    }

    /// <summary>Plays another network than the computer's, to see what the game says then; null ends that.</summary>
    public static NetworkReachability? Simulated
    {
        get => Game.Current.Get<Simulation>().Reachability;
        set => Game.Current.Get<Simulation>().Reachability = value;
    }

    static NetworkReachability Reachability =>
        Simulated
            ?? (Game.Current.Options.Deterministic || ServerExchange.Link is { IsOnThisComputer: true }
                || NetworkInterface.GetIsNetworkAvailable()
                ? NetworkReachability.LocalArea
                : NetworkReachability.NotReachable);

    public static bool CheckConnections() => Reachability != NetworkReachability.NotReachable;

    public static bool IsWifi() => Reachability == NetworkReachability.LocalArea;

    /// <summary>True when there is no network: whoever asks then gives up.</summary>
    /// <param name="isShowNetOffLineWindow">Also tells the player.</param>
    public static bool CheckNetError(bool isShowNetOffLineWindow, string? tips = null)
    {
        if (CheckConnections()) return false;
        if (isShowNetOffLineWindow)
            Work.Start(() => UISystem.Current.Open<NetOffLineWindow, NetOffLineWindowData>(new() { Tips = tips }), "Network");
        return true;
    }
}
