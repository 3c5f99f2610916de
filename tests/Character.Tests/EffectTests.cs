using System.Numerics;

namespace ZarnCharacter.Tests;

public class EffectTests
{
    sealed class Puff : Component;

    /// <summary>Plays effects when the test tells it to.</summary>
    sealed class Show : BaseEffects
    {
        public void Now(SceneObject template) => Instantiate(template, Vector3.One);

        public void Soon(SceneObject template) => InstantiateIn(0.5f, template, Vector3.One);

        public void End(SceneObject template) => Disable(template);
    }

    [Fact]
    public void Effects_are_pooled()
    {
        using var ground = new TestGround();
        var template = ground.Game.Scenes.MakeTemplate("Puff", static root => root.AddComponent<Puff>());
        var show = new SceneObject("Effects").AddComponent<Show>();
        SceneObject[] All() => [.. SceneObject.FindAll<Puff>(includeInactive: true).Select(static puff => puff.SceneObject)];
        for (var i = 0; i < 10; i++)
        {
            show.Now(template);
            ground.Seconds(0.1f);
        }
        Assert.Equal((10, 10), (All().Length, All().Count(static one => one.ActiveSelf)));
        ground.Seconds(3.1f);
        Assert.Equal((10, 0), (All().Length, All().Count(static one => one.ActiveSelf)));

        EngineObject.Destroy(All()[9]);
        ground.Frames(2);
        for (var i = 0; i < 10; i++)
            show.Now(template);
        Assert.Equal((10, 10), (All().Length, All().Count(static one => one.ActiveSelf)));
        show.End(template);
        Assert.DoesNotContain(All(), static one => one.ActiveSelf);

        show.Soon(template);
        show.Enabled = false;
        ground.Seconds(1f);
        Assert.DoesNotContain(All(), static one => one.ActiveSelf);
    }

    [Fact]
    public void Particles_start_at_the_effect()
    {
        using var ground = new TestGround();
        var template = ground.Game.Scenes.MakeTemplate("Dust", static root =>
            root.AddComponent<ParticleSystem>(static p => (p.Burst, p.EmissionRate, p.ShapeRadius) = (1, 0f, 0f))
        );
        var parent = new SceneObject("Parent").Transform;
        parent.Position = new(0f, 0f, 10f);
        Assert.Equal(new(5f, 0f, 0f), Start(EffectPool.Take(template, new(5f, 0f, 0f), Quaternion.Identity)));
        Assert.Equal(new(5f, 0f, 10f), Start(EffectPool.Take(template, new(5f, 0f, 0f), Quaternion.Identity, parent)));

        static Vector3 Start(SceneObject effect) => effect.GetComponent<ParticleSystem>()!.Particles[0].Position;
    }
}
