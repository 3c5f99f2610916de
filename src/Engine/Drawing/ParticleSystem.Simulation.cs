using System.Numerics;

namespace ZarnEngine;

public sealed partial class ParticleSystem
{
    static readonly Vector3 Gravity = new(0f, -9.81f, 0f);

    [Runtime]
    Particle[] particles = [];

    [Runtime]
    int count;

    [Runtime]
    float time;

    [Runtime]
    float owed;

    [Runtime]
    Vector3 lastPosition;

    [Runtime]
    Vector3 ownVelocity;

    [Runtime]
    uint random;

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (PlaysOnStart && !IsPlaying)
            Begin();
    }

    protected internal override void OnDisabled()
    {
        Stop(clear: true, withChildren: false);
        base.OnDisabled();
    }

    protected internal override void OnLateFrame()
    {
        if (IsPlaying || count > 0)
            Simulate(Time.Delta);
    }

    public void Emit(int number)
    {
        for (; number > 0; number--)
            Add(Transform.Position);
    }

    /// <summary>Advances the particles by this time. The engine calls this each frame.</summary>
    public void Simulate(float seconds)
    {
        var position = Transform.Position;
        if (seconds > 0f)
            ownVelocity = (position - lastPosition) / seconds;
        Age(seconds);
        if (IsPlaying)
            EmitDue(seconds, position);
        lastPosition = position;
    }

    void Begin()
    {
        IsPlaying = true;
        time = owed = 0f;
        ownVelocity = default;
        lastPosition = Transform.Position;
        if (EmissionEnabled)
            Emit(Burst);
    }

    void EmitDue(float seconds, Vector3 position)
    {
        time += seconds;
        if (time >= Duration)
        {
            if (!Loops)
            {
                IsPlaying = count > 0;
                return;
            }
            time %= Duration;
            if (EmissionEnabled)
                Emit(Burst);
        }
        if (!EmissionEnabled)
            return;
        owed += EmissionRate * seconds + EmissionPerMeter * Vector3.Distance(position, lastPosition);
        var due = (int)owed;
        owed -= due;
        // Spread the particles over the distance since the last frame: a fast car leaves a trail, not puffs.
        for (var i = 0; i < due; i++)
            Add(Vector3.Lerp(lastPosition, position, (i + 1f) / due));
    }

    void Age(float seconds)
    {
        var pull = Gravity * (GravityFactor * seconds);
        var kept = MathF.Exp(-Drag * seconds);
        for (var i = 0; i < count; i++)
        {
            ref var one = ref particles[i];
            one.Age += seconds;
            if (one.Age >= one.Lifetime)
            {
                particles[i--] = particles[--count];
                continue;
            }
            one.Velocity = (one.Velocity + pull) * kept;
            one.Position += one.Velocity * seconds;
            one.Rotation += one.Spin * seconds;
        }
    }

    void Add(Vector3 from)
    {
        if (count >= MaxParticles)
            return;
        if (count == particles.Length)
            Array.Resize(ref particles, Math.Min(Math.Max(count * 2, 16), MaxParticles));
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        var lean = MathF.Tan(Math.Min(SpreadAngle, 85f) * MathF.PI / 180f) * MathF.Sqrt(Next());
        var aside = new Vector3(cos, sin, 0f);
        var (offset, direction) = (aside * (ShapeRadius * MathF.Sqrt(Next())), Vector3.Normalize(aside * lean + Vector3.UnitZ));
        var velocity = direction * (StartSpeed * Varied());
        if (SimulatesInWorldSpace)
        {
            offset = from + Transform.TransformVector(offset);
            velocity = Transform.TransformDirection(velocity) + ownVelocity * VelocityInherited;
        }
        particles[count++] = new()
        {
            Position = offset,
            Velocity = velocity,
            Lifetime = MathF.Max(StartLifetime * Varied(), 1e-3f),
            StartSize = StartSize * Varied(),
            Rotation = Next() * 360f,
            Spin = (Next() * 2f - 1f) * Spin,
        };
    }

    float Varied() => 1f + (Next() * 2f - 1f) * Variation;

    /// <summary>
    /// Returns a random number from 0 to 1. Effects have their own generator, because they must not affect the game's random numbers.
    /// </summary>
    float Next()
    {
        if (random == 0)
            random = (uint)Number * 2654435761u | 1u;
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        return (random >> 8) / 16777216f;
    }
}
