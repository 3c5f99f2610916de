using System.Numerics;

namespace ZarnNetwork;

/// <summary>Where a moving object was at a moment of its sender's clock, and how fast.</summary>
readonly record struct TimedPose(double Time, Vector3 Position, Quaternion Rotation, Vector3 Velocity)
{
    const double TicksPerSecond = 10_000;

    public void Write(NetworkWriter writer)
    {
        writer.WriteCompact((ulong)(Time * TicksPerSecond));
        writer.Write(Position);
        writer.Write((ushort)Short(Rotation.X));
        writer.Write((ushort)Short(Rotation.Y));
        writer.Write((ushort)Short(Rotation.Z));
        writer.Write((ushort)Short(Rotation.W));
        writer.Write(Velocity);

        static short Short(float value) => (short)(Math.Clamp(value, -1f, 1f) * short.MaxValue);
    }

    public static TimedPose Read(NetworkReader reader)
    {
        var time = reader.ReadCompact() / TicksPerSecond;
        var position = reader.ReadVector();
        var rotation = new Quaternion(Float(reader), Float(reader), Float(reader), Float(reader));
        var velocity = reader.ReadVector();
        if (!float.IsFinite(position.LengthSquared()) || !float.IsFinite(velocity.LengthSquared()) || rotation.LengthSquared() < 0.5f)
            throw new BadDataException("Nothing can stand there.");
        return new(time, position, Quaternion.Normalize(rotation), velocity);

        static float Float(NetworkReader reader) => (short)reader.ReadUInt16() / (float)short.MaxValue;
    }

    /// <summary>On the way from one to the next, or on from the last one.</summary>
    public static TimedPose Between(TimedPose from, TimedPose to, double time)
    {
        var seconds = (float)(to.Time - from.Time);
        var t = seconds <= 0f ? 1f : Math.Clamp((float)(time - from.Time) / seconds, 0f, 1f);
        var (t2, t3) = (t * t, t * t * t);
        var position = (2f * t3 - 3f * t2 + 1f) * from.Position + (t3 - 2f * t2 + t) * seconds * from.Velocity
            + (3f * t2 - 2f * t3) * to.Position + (t3 - t2) * seconds * to.Velocity;
        return new(time, position, Quaternion.Slerp(from.Rotation, to.Rotation, t), Vector3.Lerp(from.Velocity, to.Velocity, t));
    }

    public TimedPose After(float seconds) => this with { Time = Time + seconds, Position = Position + seconds * Velocity };
}
