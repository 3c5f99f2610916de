using System.Numerics;

namespace EngineTests;

public class ParticleTests
{
    static ParticleSystem Make(Action<ParticleSystem> setUp) =>
        new SceneObject("Particles").AddComponent<ParticleSystem>(p =>
        {
            p.Variation = 0f;
            setUp(p);
        });

    [Fact]
    public void The_particle_count_follows_rate_and_lifetime_up_to_its_limit()
    {
        using var game = new TestGame();
        var free = Make(p => (p.EmissionRate, p.StartLifetime) = (50f, 2f));
        var limited = Make(p => (p.EmissionRate, p.StartLifetime, p.MaxParticles) = (50f, 2f, 30));

        game.Seconds(4f);

        Assert.InRange(free.ParticleCount, 98, 101);
        Assert.InRange(limited.ParticleCount, 28, 30);
    }

    [Fact]
    public void A_single_burst_ends_by_itself_and_can_be_played_again()
    {
        using var game = new TestGame();
        var burst = Make(p =>
        {
            p.Burst = 12;
            p.EmissionRate = 0f;
            p.Loops = false;
            p.Duration = 0.2f;
            p.StartLifetime = 0.5f;
            p.PlaysOnStart = false;
        });
        Assert.False(burst.IsPlaying);

        for (var round = 0; round < 2; round++)
        {
            burst.Play();
            Assert.Equal(12, burst.ParticleCount);
            game.Seconds(0.4f);
            Assert.True(burst.IsPlaying, "Its particles still live.");
            game.Seconds(0.2f);
            Assert.Equal((false, 0), (burst.IsPlaying, burst.ParticleCount));
        }
    }

    [Fact]
    public void Stopping_keeps_living_particles_and_clearing_removes_them()
    {
        using var game = new TestGame();
        var parent = Make(p => p.EmissionRate = 100f);
        var child = new SceneObject("Child", parent.Transform).AddComponent<ParticleSystem>(p => p.EmissionRate = 100f);
        game.Seconds(0.5f);

        parent.Stop();
        game.Seconds(0.1f);
        Assert.True(parent.ParticleCount > 0 && child.ParticleCount > 0 && !parent.IsPlaying && !child.IsPlaying);
        parent.Stop(clear: true);
        Assert.Equal((0, 0), (parent.ParticleCount, child.ParticleCount));
    }

    [Fact]
    public void World_space_particles_are_spread_along_the_objects_path()
    {
        using var game = new TestGame();
        var dust = Make(p =>
        {
            p.EmissionRate = 0f;
            p.EmissionPerMeter = 4f;
            p.StartSpeed = 0f;
            p.ShapeRadius = 0f;
        });
        game.Frames(1);

        dust.Transform.Position = new(10f, 0f, 0f);
        game.Frames(1);

        Assert.Equal(
            Enumerable.Range(1, 40).Select(i => i * 0.25f),
            dust.Particles.ToArray().Select(p => MathF.Round(p.Position.X, 3)).Order()
        );
    }

    [Fact]
    public void A_trail_has_a_gap_where_it_paused()
    {
        using var world = new PictureWorld();
        var trail = new SceneObject("Trail") { Transform = { Position = new(-4, 0, 20) } }.AddComponent<TrailRenderer>(t =>
            (t.MinVertexDistance, t.Lifetime) = (0.5f, 60f)
        );
        for (var step = 0; step < 8; step++)
        {
            trail.IsEmitting = step is < 3 or > 4;
            world.Frames(1);
            trail.Transform.Position += new Vector3(1f, 0f, 0f);
        }
        trail.IsEmitting = false;
        world.Frames(1);

        // Points at -4 -3 -2 and 1 2 3: two bands of two segments each.
        var corners = world.Render().Quads.Corners;
        Assert.Equal(4 * 4, corners.Length);
        Assert.DoesNotContain(corners.ToArray(), c => c.Position.X is > -1.9f and < 0.9f);
    }

    [Fact]
    public void Smoke_is_brighter_toward_the_sun_and_thins_as_it_grows()
    {
        using var world = new PictureWorld();
        new SceneObject("Sun") { Transform = { EulerAngles = new(90f, 0f, 0f) } }.AddComponent<Light>();
        var smoke = Make(static p =>
        {
            (p.IsSmoke, p.SizeOverLife, p.EndColor) = (true, AnimationCurve.Linear(0f, 1f, 1f, 4f), Color.White);
            p.EmissionRate = 0f;
            p.Burst = 1;
            p.StartLifetime = 2f;
            p.StartSpeed = 0f;
            p.Spin = 0f;
            p.StartColor = new(0.7f, 0.7f, 0.7f);
            p.Transform.Position = new(0f, 0f, 10f);
        });
        smoke.Play();

        var (young, youngAlpha) = See();
        world.Frames(90);
        var (_, oldAlpha) = See();

        Assert.Equal(1, smoke.ParticleCount);
        // Two corners at almost the same height may have the same color.
        Assert.Equal(young.Max(static one => one.Position.Y), young.MaxBy(static one => one.Color & 0xFF).Position.Y, 0.01f);
        Assert.True(oldAlpha < youngAlpha * 0.7f, $"{oldAlpha} after {youngAlpha}");

        (QuadCorner[] Corners, float Alpha) See()
        {
            QuadCorner[] corners = [.. world.Render().Quads.Corners];
            return (corners, corners[0].Color >> 24);
        }
    }
}
