/*
 * Checks the game's two ways to the outer world: pictures that are downloaded and saved, and
 * messages that go to the log. Fetch puts a web client with a canned answer into the running game,
 * starts a download to "ana.png" and lets the game run until it is done. CoreRig supplies the
 * game, its files and the log for one test, and is disposed after it.
 */
using System.Net;
using Torvik.Logging;

namespace Torvik.Quenbar.Tests.Core;

/// <summary>What comes from outside the game and what goes there.</summary>
public sealed class OutsideTests : IDisposable
{
    /// <summary>The smallest PNG: one pixel.</summary>
    static readonly byte[] Pixel = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");

    readonly CoreRig _rig = new();

    public void Dispose() => _rig.Dispose();

    sealed class Answers(HttpStatusCode status, byte[] body) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(new HttpResponseMessage(status) { Content = new ByteArrayContent(body) });
    }

    [Fact]
    public void Only_a_real_picture_replaces_the_one_before()
    {
        // The calls build on each other: the first stores the picture, and the next three must
        // leave that file alone, whether by status, by content or by plain http.
        Assert.True(Fetch("https://a.example/ana", HttpStatusCode.OK, Pixel));
        Assert.Equal(Pixel.Length, FileUtils.GetFileSize("ana.png"));
        Assert.Equal(new(0, 0, 1, 1), FileUtils.LoadTexture("ana.png")!.Box);
        Assert.False(Fetch("https://a.example/ana", HttpStatusCode.NotFound, Pixel));
        Assert.False(Fetch("https://a.example/ana", HttpStatusCode.OK, "#!/bin/sh"u8.ToArray()));
        Assert.False(Fetch("http://a.example/ana", HttpStatusCode.OK, Pixel));
        Assert.Equal(Pixel.Length, FileUtils.GetFileSize("ana.png"));
        Assert.Null(DownloadUtils.PictureOf("../Save"));
    }

    [Fact]
    public void A_warning_reaches_the_games_log_with_its_channel()
    {
        Logger.Warn("the oven is hot");
        Logger.Error("the oven burns", "Kitchen", Colors.tomato);
        // Without a channel the message stands bare; with one, the channel goes before it in
        // brackets.
        Assert.Contains((LogLevelOf(warning: true), "the oven is hot"), _rig.Log.Lines);
        Assert.Contains((LogLevelOf(warning: false), "[Kitchen] the oven burns"), _rig.Log.Lines);
        Assert.Same(Logger.LoggerProvider.GetLogger("oven"), Logger.LoggerProvider.GetLogger("OVEN"));
    }

    static Engine.Loop.LogLevel LogLevelOf(bool warning) => warning ? Engine.Loop.LogLevel.Warning : Engine.Loop.LogLevel.Error;

    bool Fetch(string url, HttpStatusCode status, byte[] body)
    {
        _rig.Game.Set(new DownloadUtils.Web { Client = new(new Answers(status, body)) });
        var fetched = DownloadUtils.DownloadAndSaveFile(url, "ana.png");
        _rig.Game.Run(0.1);
        Assert.True(fetched.IsCompleted);
        // A null result means success, so Fetch turns null into true; a download that threw would
        // throw again here.
        return fetched.GetAwaiter().GetResult() == null;
    }
}
