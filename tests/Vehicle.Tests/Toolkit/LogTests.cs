using Rigwork.Utilities.Internal;

namespace VehicleTests;

public class LogTests
{
    [Fact]
    public void Entries_are_appended_and_a_full_disk_is_told_once()
    {
        using var run = new BareGame();
        var path = Path.Combine(run.Folder, ToolkitDebug.LogFile);
        ToolkitDebug.Warning("first", writeToLog: true);
        ToolkitDebug.Log("only on the console", writeToLog: false);
        ToolkitDebug.Error(new InvalidOperationException("second"), writeToLog: true);
        var text = File.ReadAllText(path);
        Assert.Matches(@"^\[\d\d/\d\d/\d{4} \d\d:\d\d [AP]M\] Warning: first\r\n\[[^]]+\] Exception: second\r\n", text);

        File.Delete(path);
        Directory.CreateDirectory(path);
        var told = new List<string>();
        void Note(LogEntry entry) => told.Add(entry.Text);
        Log.Written += Note;
        for (var i = 0; i < 3; i++)
            ToolkitDebug.Log("still runs", writeToLog: true);
        Log.Written -= Note;
        Assert.Single(told, t => t.Contains("can't be written"));
        Assert.Equal(4, told.Count);
        Assert.Contains("second", Assert.Single(run.Errors));
        run.Errors.Clear();
    }
}
