using ZarnEngine;

namespace ZarnTests;

public class BackupTests
{
    /// <summary>Each attempt may fill the disk.</summary>
    [Fact]
    public void A_failed_backup_is_repeated_hours_later()
    {
        using var service = new TestService();
        var copy = Path.Combine(service.Folder, "backend.db.copy");
        var leftover = copy + ".new1";
        Directory.CreateDirectory(Path.Combine(copy, "obstacle"));
        File.WriteAllText(leftover, "from a process that was killed");
        var failures = 0;
        Log.Written += Count;
        try
        {
            service.Join("Ayla");
            Assert.True(SpinWait.SpinUntil(() => failures > 0, 20_000));
            // Two more quiet moments.
            SpinWait.SpinUntil(() => failures > 1, 2500);
            Assert.Equal(1, failures);
            Assert.False(File.Exists(leftover));

            Directory.Delete(copy, recursive: true);
            service.Clock.Advance(TimeSpan.FromHours(3));
            Assert.True(SpinWait.SpinUntil(() => File.Exists(copy), 20_000));
        }
        finally
        {
            Log.Written -= Count;
        }

        void Count(LogEntry entry)
        {
            if (entry.Text.StartsWith("The players' data can't be backed up", StringComparison.Ordinal))
                Interlocked.Increment(ref failures);
        }
    }
}
