namespace EngineTests;

public class LogFileTests
{
    [Fact]
    public void Each_run_has_its_file_and_the_last_ten_are_kept()
    {
        var folder = new DataFolder(Directory.CreateTempSubdirectory("log-test-").FullName);
        var clock = new SteppedClock(new DateTime(2026, 5, 1));
        for (var run = 1; run <= 12; run++)
        {
            if (run % 2 == 0)
                clock.Advance(TimeSpan.FromSeconds(1)); // Some runs start in the same second.
            using var log = new LogFile(folder, clock, $"Run {run}");
            Log.Info($"said in run {run}");
        }
        Log.Info("said to nobody");
        var files = Directory.GetFiles(folder.PathOf("logs")).Order().ToArray();
        Assert.Equal(10, files.Length);
        var last = File.ReadAllLines(files[^1]);
        Assert.StartsWith("Run ", last[0]);
        Assert.EndsWith("Info    said in " + last[0].ToLowerInvariant(), Assert.Single(last[1..]));
        Assert.DoesNotContain(files, f => File.ReadAllText(f).StartsWith("Run 1\n"));
        Directory.Delete(folder.Root, recursive: true);
    }

    /// <summary>Outsiders can make a server log the same message forever.</summary>
    [Fact]
    public void Repeated_lines_are_merged_and_a_long_log_starts_over()
    {
        var folder = new DataFolder(Directory.CreateTempSubdirectory("log-test-").FullName);
        var clock = new SteppedClock(new DateTime(2026, 5, 1));
        using (var log = new LogFile(folder, clock, "Header"))
        {
            for (var i = 0; i < 5000; i++)
                Log.Warning($"connection({i}) has no authority: {new string('x', i % 100)}");
            clock.Advance(TimeSpan.FromMinutes(2));
            Log.Info("something else");
            var lines = File.ReadAllLines(log.Path);
            Assert.InRange(lines.Length, 10, 100);
            Assert.Matches(@"\d+ more like this: connection\(4999\)", lines[^2]);
            Assert.EndsWith("something else", lines[^1]);
            clock.Advance(TimeSpan.FromDays(40));
            Log.Info("much later");
            Assert.EndsWith("Today is 2026-06-10.", File.ReadAllLines(log.Path)[^2]);

            // All these lines differ, so none is suppressed.
            for (var i = 0; i < 60; i++)
                Log.Info($"{(char)('A' + i)}{new string('y', 200_000)}");
            Log.Error("the last word");
            Assert.StartsWith("Header", File.ReadAllText(log.Path));
            Assert.EndsWith("the last word\n", File.ReadAllText(log.Path));
            Assert.Equal(2, Directory.GetFiles(folder.PathOf("logs")).Length);
            Assert.InRange(Directory.GetFiles(folder.PathOf("logs")).Sum(static file => new FileInfo(file).Length), 5_000_000, 11_000_000);
        }
        Directory.Delete(folder.Root, recursive: true);
    }
}
