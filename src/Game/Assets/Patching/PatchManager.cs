namespace Torvik.Quenbar.Assets;

/// <summary>Brings content up to date. All of it ships with the program so far.</summary>
public sealed class PatchManager : Singleton<PatchManager>
{
    public bool CheckGameStartUpdateAssetLack() => false;

    public Task<bool> CheckGameStartUpdateAsset() => Task.FromResult(true);
}
