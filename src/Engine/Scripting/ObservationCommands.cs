using System.Collections;
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using StbImageSharp;

namespace ZarnEngine;

/// <summary>Script commands that wait for, check and record what a player would see or hear.</summary>
sealed class ObservationCommands(Game game)
{
    static readonly JsonSerializerOptions Readable = new()
    {
        WriteIndented = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    public static void AddTo(ScriptCommands commands, Game game)
    {
        var looking = new ObservationCommands(game);
        commands.Add("wait", looking.WaitSeconds);
        commands.Add("until", looking.Until);
        commands.Add("expect", looking.Expect);
        commands.Add("state", looking.WriteState);
        commands.Add("shot", looking.SavePicture);
        commands.Add("film", looking.BeginFilm);
        commands.Add("pictures", looking.SwitchPictures);
        commands.Add("window", looking.Resize);
        commands.Add("sound", looking.RecordSound);
        commands.Add("quit", _ => game.Quit());
    }

    IEnumerator WaitSeconds(ScriptArguments arguments)
    {
        var frames = FramesOf(arguments.Number("the seconds"));
        arguments.End();
        for (var i = 0; i < frames; i++)
            yield return null;
    }

    IEnumerator Until(ScriptArguments arguments)
    {
        var condition = ScriptCondition.Read(arguments);
        var seconds = arguments.Number("the longest time in seconds");
        arguments.End();
        for (var left = FramesOf(seconds); !condition.Holds(game); left--)
        {
            if (left <= 0)
                throw new ScriptFailure($"after {seconds} s {condition.Describe(game)}");
            yield return null;
        }
    }

    void Expect(ScriptArguments arguments)
    {
        var condition = ScriptCondition.Read(arguments);
        arguments.End();
        if (!condition.Holds(game))
            throw new ScriptFailure(condition.Describe(game));
    }

    void WriteState(ScriptArguments arguments)
    {
        var file = NewFile(arguments);
        var state = new JsonObject { ["scene"] = game.Scenes.Active.Name, ["playedSeconds"] = Math.Round(game.Time.UnscaledNow, 1) };
        foreach (var name in game.NamedValues.Names)
            if (game.NamedValues.TryRead(name, out var value))
                state[name] = value;
        File.WriteAllText(file, state.ToJsonString(Readable) + "\n");
    }

    void SwitchPictures(ScriptArguments arguments)
    {
        game.DrawsPictures = arguments.Text("\"all\" or \"shots\"") switch
        {
            "all" => true,
            "shots" => false,
            var other => throw new ScriptFailure($"\"{other}\" is neither all nor shots"),
        };
        arguments.End();
    }

    /// <summary>
    /// Waits until the window has its new size, but for 30 frames at most. Without a window, only the interface is laid out again.
    /// </summary>
    IEnumerator Resize(ScriptArguments arguments)
    {
        const int maxFrames = 30;
        var (width, height) = ((int)arguments.Number("the width"), (int)arguments.Number("the height"));
        arguments.End();
        if (width < 1 || height < 1)
            throw new ScriptFailure("a window needs at least one pixel");
        if (game.Window is { } window)
            window.Resize(width, height);
        else
        {
            game.Drawing.Width = width;
            game.Drawing.Height = height;
        }
        for (var i = 0; i < maxFrames && (game.Drawing.Width, game.Drawing.Height) != (width, height); i++)
            yield return null;
    }

    /// <summary>
    /// If the script has turned drawing off, first draws a few frames, because some things take several frames to appear.
    /// </summary>
    IEnumerator SavePicture(ScriptArguments arguments)
    {
        var file = NewFile(arguments);
        var drawsAll = game.DrawsPictures;
        game.DrawsPictures = true;
        for (var i = 0; !drawsAll && i < Film.FramesBefore; i++)
            yield return null;
        game.DrawsPictures = drawsAll;
        if (game.Window is not { } window)
            yield break;
        window.SavePicture(file);
        if (IsEmpty(file))
            throw new ScriptFailure($"the picture is empty: {Path.GetFullPath(file)} has only one color");
    }

    void BeginFilm(ScriptArguments arguments)
    {
        var folder = arguments.Text("the folder");
        var seconds = arguments.Number("the seconds from picture to picture");
        arguments.End();
        Directory.CreateDirectory(folder);
        game.ScriptCommands.Film = new Film(game, folder, Math.Max(FramesOf(seconds), 1));
    }

    static bool IsEmpty(string file)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(
            ImageResult.FromMemory(File.ReadAllBytes(file), ColorComponents.RedGreenBlueAlpha).Data
        );
        return !pixels.ContainsAnyExcept(pixels[0]);
    }

    void RecordSound(ScriptArguments arguments)
    {
        var file = arguments.Text("the file");
        var seconds = arguments.Number("the seconds");
        arguments.End();
        MakeFolderOf(file);
        game.Sound.Record(file, seconds);
    }

    static string NewFile(ScriptArguments arguments)
    {
        var file = arguments.Text("the file");
        arguments.End();
        MakeFolderOf(file);
        return file;
    }

    static void MakeFolderOf(string file) => Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);

    static int FramesOf(float seconds) => (int)MathF.Round(seconds / ScriptPlayer.FrameSeconds);
}
