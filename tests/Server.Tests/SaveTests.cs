namespace Torvik.Quenbar.Hosting.Tests;

public sealed class SaveTests : IDisposable
{
    const int Refused = (int)ServerErrorCodes.Unknown;
    const int Pending = (int)ServerErrorCodes.FileOperationPending;

    readonly ServerRig _rig = new();
    readonly LoginResult _desk;
    readonly LoginResult _laptop;

    public SaveTests()
    {
        var secret = ServerRig.NewSecret();
        _desk = _rig.LogIn(secret);
        _laptop = _rig.LogIn(secret, "laptop");
    }

    public void Dispose() => _rig.Dispose();

    int Step(LoginResult player, string path) =>
        _rig.Try(player, path, new FileUploadsRequest { Entity = player.Entity, FileNames = ["Save"] });

    int Begin(LoginResult player) => Step(player, ApiCalls.InitiateFileUploads);

    int End(LoginResult player) => Step(player, ApiCalls.FinalizeFileUploads);

    int Put(LoginResult? player, byte[] bytes) => _rig.Rules.Handle(new("PUT", ApiCalls.Save, player?.SessionTicket, bytes)).Status;

    WireAnswer Get(LoginResult? player) => _rig.Rules.Handle(new("GET", ApiCalls.Save, player?.SessionTicket));

    [Fact]
    public void Only_the_last_step_makes_the_bytes_the_save_and_only_its_player_gets_them()
    {
        byte[] save = [0xEF, 0xBB, 0xBF, 0, 0xFF, (byte)'1'];
        Assert.Equal((409, Refused), (Put(_desk, save), End(_desk)));
        Assert.Equal((0, 401, 413, Refused), (Begin(_desk), Put(null, save), Put(_desk, new byte[WireLimits.Save + 1]), End(_desk)));
        Assert.Equal((200, 404), (Put(_desk, save), Get(_desk).Status));
        Assert.Equal(0, End(_desk));
        Assert.Equal(save, Get(_laptop).Body);
        Assert.Equal((404, 401), (Get(_rig.LogIn()).Status, Get(null).Status));
    }

    [Fact]
    public void Two_devices_never_finish_each_others_upload_and_a_forgotten_one_lapses()
    {
        Assert.Equal((0, 200, Pending), (Begin(_desk), Put(_desk, [1]), Begin(_laptop)));
        Assert.Equal((0, 0, 200), (Step(_laptop, ApiCalls.AbortFileUploads), Begin(_laptop), Put(_laptop, [2])));
        Assert.Equal((409, Refused), (Put(_desk, [1]), End(_desk)));
        _rig.Advance(TimeSpan.FromSeconds(60));
        Assert.Equal((Refused, 0, Refused), (End(_laptop), Begin(_desk), End(_desk)));
    }
}
