/*
 * Checks that download progress carries over from one record object to the next until the download
 * is ended.
 */
using Torvik.Quenbar.Server.Start;

namespace Torvik.Quenbar.Tests.Server;

public sealed class DownloadRecordTests : IDisposable
{
    readonly GameRig _rig = GameRig.Start();

    public void Dispose() => _rig.Dispose();

    static DownloadRecord Begin(long left)
    {
        var record = new DownloadRecord();
        record.Begin(left);
        return record;
    }

    [Fact]
    public void A_download_that_was_broken_off_goes_on_counting_where_it_was()
    {
        Begin(100);
        // A new object, so the 100 must have been stored outside the first one: 100 - 60 gives 40
        // already done.
        var second = Begin(60);
        Assert.Equal((40, 100), (second.Before, second.Total));
        second.Begin(20);
        Assert.Equal((80, 100), (second.Before, second.Total));
        second.End();
        var next = Begin(30);
        Assert.Equal((0, 30), (next.Before, next.Total));
    }
}
