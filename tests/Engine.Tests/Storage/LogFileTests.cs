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
            if (run % 2 == 0) clock.Advance(TimeSpan.FromSeconds(1)); // Some start in the same second.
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
}
