using System.Numerics;

namespace NetworkTests;

public sealed class MovementTests
{
    const double Radius = 50, Speed = 25; // 90 km/h

    static TimedPose At(double time)
    {
        var angle = time * Speed / Radius;
        var way = new Vector3((float)Math.Cos(angle), 0f, (float)-Math.Sin(angle));
        var place = new Vector3((float)(Radius * Math.Sin(angle)), 0f, (float)(Radius * Math.Cos(angle)));
        return new(time, place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, (float)angle), way * (float)Speed);
    }

    /// <summary>
    /// Over two bad lines: each takes 70 to 130 ms and loses every tenth packet. After half a minute the sender is held up.
    /// </summary>
    [Fact]
    public void A_car_drives_smoothly_though_its_poses_arrive_unevenly()
    {
        const double frame = 1 / 60.0, heldUpAt = 30, isOverAt = 34;
        var (random, track) = (new Random(1), new PoseTrack());
        var underway = new List<(double Arrival, TimedPose Pose)>();
        for (var time = 0.0; time < 60; time += 0.05)
            if (random.NextDouble() < 0.81) underway.Add((time + 0.14 + 0.12 * random.NextDouble(), At(time)));
        underway.Sort((a, b) => a.Arrival.CompareTo(b.Arrival));

        Vector3? before = null;
        var (furthest, longest) = (0.0, 0f);
        for (double now = 0; now < 58; now += frame)
        {
            while (underway.Count > 0 && underway[0].Arrival <= now)
            {
                track.Add(underway[0].Pose, Clock(now));
                underway.RemoveAt(0);
            }
            if (track.IsEmpty) continue;
            var place = track.Show(Clock(now), (float)frame).Position;
            if (now is > 2 and < heldUpAt or > isOverAt)
            {
                furthest = Math.Max(furthest, Math.Abs(place.Length() - Radius));
                longest = MathF.Max(longest, MathF.Abs(Vector3.Distance(place, before!.Value) - (float)(Speed * frame)));
            }
            before = place;
        }
        Assert.InRange(furthest, 0, 0.2);
        Assert.InRange(longest, 0f, 0.2f);

        static double Clock(double now) => now + (now < heldUpAt ? 1000 : 1000.4);
    }
}
