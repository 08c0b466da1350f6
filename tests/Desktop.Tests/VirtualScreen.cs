using System.Diagnostics;
using System.Globalization;
using SkiaSharp;

namespace Torvik.Quenbar.Desktop.Tests;

/// <summary>The real program on a screen that nobody sees, played with a real mouse.</summary>
sealed class VirtualScreen : IDisposable
{
    const int Width = 720;
    const int Height = 1280;

    readonly string _folder = Directory.CreateTempSubdirectory("quenbar-window").FullName;
    readonly Process _server;
    readonly string _display;
    Process? _game;
    string _window = "";

    public VirtualScreen()
    {
        // The server chooses a free number itself and writes it down. It must not start anew when its last program leaves:
        // whoever comes then is refused.
        var start = new ProcessStartInfo(
            "Xvfb", $"-displayfd 1 -screen 0 {Width}x{Height}x24 -fbdir {_folder} -nolisten tcp -noreset")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true
        };
        _server = Process.Start(start)!;
        _display = ":"
            + (_server.StandardOutput.ReadLine()
                ?? throw new InvalidOperationException("Xvfb has ended: " + _server.StandardError.ReadToEnd()));
    }

    /// <summary>One that writes all that it is to play into a file.</summary>
    public bool HasSoundCard { get; init; }

    string SoundFile => Path.Combine(_folder, "Sound");

    /// <summary>Makes it a pipe that nobody reads: whoever opens it waits without end. To be called before the program starts.</summary>
    public void LetSoundCardHang() => Do("mkfifo", SoundFile);

    /// <summary>Lets that card play, as far as the pipe is read. When the game opens one anew, that is a sound card again.</summary>
    public Stream MendSoundCard()
    {
        var pipe = File.OpenRead(SoundFile);
        File.Delete(SoundFile);
        return pipe;
    }

    public string Data => Path.Combine(_folder, "data");

    public string Errors { get; private set; } = "";

    public int ExitCode => _game!.ExitCode;

    public bool HasEnded => _game!.HasExited;

    /// <summary>Starts the program after the tutorial and waits for its window.</summary>
    public void Play(params string[] arguments) => PlayAsNewPlayer(["--seasoned", .. arguments]);

    public void PlayAsNewPlayer(params string[] arguments) =>
        Start("Desktop", "Quenbar.dll", "^Quenbar$", ["--data", Data, "--verbose", .. arguments]);

    /// <summary>Starts the program where it cannot be played, waits for its message box and answers it.</summary>
    public void PlayInVain()
    {
        Launch("Desktop", "Quenbar.dll", "--data", Data);
        AnswerBox("cannot-start");
    }

    /// <summary>Waits for the system's message box, which soon is all that the screen shows, and answers it.</summary>
    public void AnswerBox(string name)
    {
        Until(() => ButtonOfBox() != null, "the message box");
        Save(name);
        Until(() =>
        {
            // looked for anew each time: the first may have been a part of the game's window, which was about to close
            if (ButtonOfBox() is var (x, y)) Do("xdotool", $"mousemove {x} {y} mousedown 1 sleep 0.06 mouseup 1");
            return HasEnded;
        }, "the message box to close");
        _game!.WaitForExit();   // until all that it said has come
    }

    /// <summary>The box has no title to be found by in every locale, so this looks for the only thing on the screen.</summary>
    (int X, int Y)? ButtonOfBox()
    {
        using var picture = Picture();
        var pixels = picture.Pixels;
        if (pixels.Count(pixel => pixel.Red > 0) < 10000) return null;   // no more than the mouse pointer
        var corner = Array.FindIndex(pixels, pixel => pixel.Red > 0);
        var (width, height) = (0, 0);
        while (pixels[corner + width].Red > 0) width++;
        while (pixels[corner + height * Width].Red > 0) height++;
        return (corner % Width + width / 2, corner / Width + height - 25);
    }

    /// <param name="title">A pattern that the window's title fits.</param>
    public void Start(string project, string program, string title, params string[] arguments)
    {
        Launch(project, program, arguments);
        Until(() => (_window = Do("xdotool", $"search --onlyvisible --name {title}").Trim()).Length > 0, "the window to open");
    }

    void Launch(string project, string program, params string[] arguments)
    {
        var file = Path.Combine(
            AppContext.BaseDirectory, "..", "..", project, Path.GetFileName(AppContext.BaseDirectory.TrimEnd('/')), program);
        var start = new ProcessStartInfo("dotnet", [file, .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            // without a runtime folder a system library complains on the terminal
            Environment = { ["DISPLAY"] = _display, ["XDG_RUNTIME_DIR"] = _folder }
        };
        if (HasSoundCard)
        {
            start.Environment["SDL_AUDIO_DRIVER"] = "disk";
            start.Environment["SDL_AUDIO_DISK_OUTPUT_FILE"] = SoundFile;
        }
        _game = Process.Start(start)!;
        _game.ErrorDataReceived += (_, line) => Errors += line.Data + "\n";
        _game.BeginErrorReadLine();
        _game.BeginOutputReadLine();
    }

    /// <summary>Clicks at places of the stage, in interface units, one after the other.</summary>
    public void Tap(params ReadOnlySpan<(int X, int Y)> places)
    {
        var size = Do("xdotool", $"getwindowgeometry --shell {_window}")
            .Split('\n')
            .Where(line => line.Contains('='))
            .ToDictionary(line => line.Split('=')[0], line => int.Parse(line.Split('=')[1], CultureInfo.InvariantCulture));
        if (size.Count == 0) return;   // the window has closed since the last click, though the program still runs
        var view = new View(size["WIDTH"], size["HEIGHT"]);
        var clicks = "";
        foreach (var (x, y) in places)
        {
            var pixel = Vector2.Transform(new(x, y), view.ToPixels);
            clicks += $"mousemove --window {_window} {(int)pixel.X} {(int)pixel.Y} mousedown 1 sleep 0.06 mouseup 1 sleep 0.03 ";
        }
        Do("xdotool", clicks);
    }

    /// <summary>Clicks on a button until the game answers: it hears nothing while something still moves or covers it.</summary>
    public void Tap(int x, int y, Func<bool> hasAnswered, string what) => Until(() =>
    {
        Tap((x, y));
        for (var i = 0; i < 20 && !hasAnswered(); i++) Thread.Sleep(50);
        return hasAnswered();
    }, what);

    /// <summary>Clicks on a button until it begins to open a window.</summary>
    public void TapToOpen(int x, int y, string window)
    {
        var opening = $"---> {window}";
        var before = Logged(opening);
        Tap(x, y, () => Logged(opening) > before, $"the button that opens {window}");
    }

    public string Title => Do("xdotool", $"getwindowname {_window}").Trim();

    /// <summary>As a computer does that is switched off.</summary>
    public void ShutDown() => Do("kill", $"-TERM {_game!.Id}");

    public void Press(string key) => Do("xdotool", $"windowfocus {_window} key {key}");

    /// <param name="word">Without blanks.</param>
    public void Type(string word) => Do("xdotool", $"windowfocus {_window} type --delay 40 {word}");

    /// <summary>The player turns to another window; without a window manager the bare screen stands for it.</summary>
    public void LookAway()
    {
        Do("xdotool", $"windowfocus --sync {_window}");
        UntilLogged("FocusStatus = True");
        Do("xdotool", $"windowfocus {Do("xdotool", "search --maxdepth 0 --name ^$").Trim()}");
    }

    /// <summary>As a desktop does with a window that is minimised.</summary>
    public void PutAway() => Do("xdotool", $"windowunmap {_window}");

    public void BringBack() => Do("xdotool", $"windowmap {_window}");

    /// <summary>Bytes that the sound card has got since it was opened.</summary>
    public long Heard => new FileInfo(SoundFile) is { Exists: true } file ? file.Length : 0;

    public void MoveToCorner() => Do("xdotool", $"windowmove {_window} 0 0");

    public void Resize(int width, int height) => Do("xdotool", $"windowsize {_window} {width} {height}");

    /// <summary>What the screen shows now.</summary>
    public SKBitmap Picture()
    {
        // The server keeps its screen in a file: a header of big-endian numbers, a colour table, then the pixels.
        using var file = new BinaryReader(
            new FileStream(Path.Combine(_folder, "Xvfb_screen0"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        int Number(int index)
        {
            file.BaseStream.Position = index * 4;
            return System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(file.ReadInt32());
        }
        var (header, width, height, rowBytes, colours) = (Number(0), Number(4), Number(5), Number(12), Number(19));
        file.BaseStream.Position = header + colours * 12;
        var pixels = file.ReadBytes(rowBytes * height);
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        for (var row = 0; row < height; row++)
            pixels.AsSpan(row * rowBytes, width * 4).CopyTo(picture.GetPixelSpan()[(row * picture.RowBytes)..]);
        return picture;
    }

    /// <summary>How often the game has written something into its log.</summary>
    public int Logged(string text) => Log().Split(text).Length - 1;

    public string Log()
    {
        var file = Path.Combine(Data, "Log.txt");
        if (!File.Exists(file)) return "";
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }

    /// <summary>Waits until the game has written something into its log.</summary>
    public void UntilLogged(string text, int times = 1) =>
        Until(() => Logged(text) >= times, times == 1 ? $"'{text}' in the log" : $"'{text}' in the log {times} times");

    /// <summary>Waits until a window of the game has come, for the first time or again.</summary>
    public void Await(string window, int times = 1) => UntilLogged($"[UIWindowView] {window} Show", times);

    /// <summary>Saves a picture for whoever wants to see them, when all that just came stands still.</summary>
    /// <param name="after">Seconds that this takes.</param>
    public void Save(string name, double after = 1.5)
    {
        if (Environment.GetEnvironmentVariable("QUENBAR_SHOTS") is not { } folder) return;
        Thread.Sleep(TimeSpan.FromSeconds(after));
        using var picture = Picture();
        using var image = SKImage.FromBitmap(picture);
        Screen.Save(image, Path.Combine(folder, name + ".png"));
    }

    /// <param name="seconds">Far more than it takes, for a machine that has much else to do.</param>
    public void Until(Func<bool> ready, string what, double seconds = 120)
    {
        var start = Stopwatch.StartNew();
        while (!ready())
        {
            if (HasEnded && !ready())
            {
                _game!.WaitForExit();   // until all that it said has come
                throw new InvalidOperationException($"The program has ended with {_game.ExitCode} before {what}: {Errors}");
            }
            if (start.Elapsed.TotalSeconds > seconds) throw new TimeoutException($"Waited {seconds} s for {what}");
            Thread.Sleep(50);
        }
    }

    string Do(string program, string arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = _display }
        })!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return output;
    }

    public void Dispose()
    {
        foreach (var process in (Process?[])[_game, _server])
        {
            if (process is { HasExited: false }) process.Kill();
            process?.WaitForExit();   // until then it may still write
            process?.Dispose();
        }
        Directory.Delete(_folder, recursive: true);
    }
}
