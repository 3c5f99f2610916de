using System.ComponentModel;
using System.Diagnostics;
using ZarnEngine;

namespace ZarnServices;

/// <summary>
/// Turns text into sound with the system's own speech program. The text is passed through standard input, never as an argument, because
/// players write it.
/// </summary>
public sealed class SystemSpeech : ISpeech
{
    static readonly TimeSpan MaxDuration = TimeSpan.FromSeconds(10);

    readonly Lazy<string?> program = new(Find);

    public bool IsAvailable => program.Value is not null;

    public Task<AudioClip?> Speak(string text, string language) =>
        program.Value is { } found ? Background.Run(() => Read(found, text, language)) : Task.FromResult<AudioClip?>(null);

    static string? Find()
    {
        if (OperatingSystem.IsWindows())
            return Path.Combine(Environment.SystemDirectory, @"WindowsPowerShell\v1.0\powershell.exe");
        var name = OperatingSystem.IsMacOS() ? "say" : "espeak-ng";
        return (Environment.GetEnvironmentVariable("PATH") ?? "")
            .Split(Path.PathSeparator, StringSplitOptions.RemoveEmptyEntries)
            .Select(folder => Path.Combine(folder, name))
            .FirstOrDefault(File.Exists);
    }

    static AudioClip? Read(string program, string text, string language)
    {
        // The program on macOS is the only one that can't write to standard output.
        var file = OperatingSystem.IsMacOS() ? Path.Combine(Path.GetTempPath(), $"speech-{Guid.NewGuid():N}.wav") : null;
        try
        {
            var sound = Run(program, ArgumentsFor(language, file), text);
            if (sound is null)
                return null;
            return SpeechWave.Read(file is null ? sound : File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is Win32Exception or IOException or InvalidDataException)
        {
            Log.Warning($"The system's voice can't be used: {e.Message}");
            return null;
        }
        finally
        {
            if (file is not null)
                File.Delete(file);
        }
    }

    static string[] ArgumentsFor(string language, string? file)
    {
        if (file is not null)
            return ["-o", file, "--data-format=LEI16@22050", "-f", "-"];
        if (!OperatingSystem.IsWindows())
            return ["--stdout", "--stdin", "-v", language == "pt" ? "pt-br" : language];
        const string script = """
            Add-Type -AssemblyName System.Speech
            [Console]::InputEncoding = [Text.Encoding]::UTF8
            $voice = New-Object System.Speech.Synthesis.SpeechSynthesizer
            $sound = New-Object System.IO.MemoryStream
            $voice.SetOutputToWaveStream($sound)
            $voice.Speak([Console]::In.ReadToEnd())
            $voice.Dispose()
            $out = [Console]::OpenStandardOutput()
            $out.Write($sound.ToArray(), 0, $sound.ToArray().Length)
            """;
        return ["-NoProfile", "-NonInteractive", "-Command", script];
    }

    static byte[]? Run(string program, string[] arguments, string text)
    {
        using var process = Process.Start(
            new ProcessStartInfo(program, arguments)
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                CreateNoWindow = true,
                StandardInputEncoding = new System.Text.UTF8Encoding(false),
            }
        )!;
        using var limit = new Timer(_ => End(process), null, MaxDuration, Timeout.InfiniteTimeSpan);
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        process.StandardInput.Write(text);
        process.StandardInput.Close();
        using var sound = new MemoryStream();
        process.StandardOutput.BaseStream.CopyTo(sound);
        process.WaitForExit();
        return process.ExitCode == 0 ? sound.ToArray() : null;
    }

    static void End(Process process)
    {
        try
        {
            process.Kill();
        }
        catch (InvalidOperationException)
        {
            // The process has just ended by itself.
        }
    }
}
