using System.Numerics;

namespace ZarnEngine;

public sealed partial class ParticleSystem
{
    public override Bounds Bounds
    {
        get
        {
            if (count == 0)
                return new(Transform.Position, default);
            var (min, max, size) = (particles[0].Position, particles[0].Position, 0f);
            for (var i = 0; i < count; i++)
            {
                ref readonly var one = ref particles[i];
                (min, max, size) = (Vector3.Min(min, one.Position), Vector3.Max(max, one.Position), MathF.Max(size, SizeOf(one)));
            }
            var box = Bounds.FromMinMax(min - new Vector3(size), max + new Vector3(size));
            return SimulatesInWorldSpace ? box : box.Transformed(Transform.LocalToWorld);
        }
    }

    internal override void AddQuads(QuadStream quads)
    {
        var toWorld = SimulatesInWorldSpace ? Matrix4x4.Identity : Transform.LocalToWorld;
        for (var i = 0; i < count; i++)
        {
            ref readonly var one = ref particles[i];
            var tint = Color.Lerp(Color.White, EndColor, one.Life);
            var color = new Color(StartColor.R * tint.R, StartColor.G * tint.G, StartColor.B * tint.B, StartColor.A * tint.A);
            var half = SizeOf(one) * 0.5f;
            var position = Vector3.Transform(one.Position, toWorld);
            if (StandsOnGround)
                position.Y += half * 0.9f;
            Vector3 up;
            Vector3 right;
            if (Stretch > 0f)
            {
                var velocity = Vector3.TransformNormal(one.Velocity, toWorld);
                var side = Vector3.Cross(velocity, quads.Eye - position);
                right = side.LengthSquared() > 1e-8f ? Vector3.Normalize(side) * half : quads.Right * half;
                up = velocity * (Stretch * 0.5f) + (velocity.LengthSquared() > 1e-8f ? Vector3.Normalize(velocity) * half : default);
            }
            else
            {
                var (sin, cos) = MathF.SinCos(one.Rotation * MathF.PI / 180f);
                right = (quads.Right * cos + quads.Up * sin) * half;
                up = (quads.Up * cos - quads.Right * sin) * half;
            }
            if (IsSmoke)
                quads.AddPuff(position, right, up, color with { A = color.A * MathF.Min(MathF.Sqrt(one.StartSize * 0.5f / half), 1f) });
            else
                quads.Add(position - right - up, position - right + up, position + right + up, position + right - up, color, color);
        }
    }

    float SizeOf(in Particle one) => one.StartSize * (SizeOverLife is null ? 1f : SizeOverLife.Evaluate(one.Life));
}
