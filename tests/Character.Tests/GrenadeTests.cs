using System.Numerics;

namespace ZarnCharacter.Tests;

public class GrenadeTests
{
    static SceneObject Template(TestGround ground, float timer) =>
        ground.Game.Scenes.MakeTemplate("Grenade", root => root.AddComponent<Grenade>(g => g.Timer = timer));

    [Theory]
    [InlineData(0f, 12f)]
    [InlineData(5f, -3f)]
    [InlineData(-2f, 60f)]
    public void A_grenade_lands_where_the_preview_ends(float x, float z)
    {
        using var ground = new TestGround();
        ground.Motor.Grenade.Right = Template(ground, 10f);
        ground.Frames(5);
        var target = new Vector3(x, 0f, z);
        Span<Vector3> path = stackalloc Vector3[96];
        var settings = ground.Motor.Grenade;
        var origin = GrenadePath.Origin(ground.Motor, Util.HorizontalAngle(target));
        var count = GrenadePath.Calculate(path, origin, target, settings.MaxVelocity, settings.Gravity, settings.Step);
        var landing = path[count - 1];
        ground.Motor.InputThrowGrenade(path[..count], settings.Step);
        Assert.True(ground.Until(() => GrenadeList.Count == 1, 3f));
        var grenade = GrenadeList.Get(0).Transform;
        Assert.True(ground.Until(() => grenade.Position.Y < 0.1f, 4f));
        Assert.InRange(Vector3.Distance(grenade.Position, landing), 0f, 0.3f);
        // Long throws are limited by the maximum velocity.
        if (target.Length() < 15f)
            Assert.InRange(Vector3.Distance(landing, target), 0f, 0.5f);
    }

    [Fact]
    public void A_grenade_flies_through_a_door()
    {
        using var ground = new TestGround();
        TestGround.Box(new(0f, 3.6f, 3f), new(6f, 3f, 0.2f));
        ground.Frames(5);
        var (settings, target) = (ground.Motor.Grenade, new Vector3(0f, 0f, 9f));
        Span<Vector3> path = stackalloc Vector3[96];
        var origin = GrenadePath.Origin(ground.Motor, 0f);
        var count = GrenadePath.CalculateClear(path, origin, target, settings.MaxVelocity, settings.Gravity, settings.Step);
        Assert.InRange(Vector3.Distance(path[count - 1], target), 0f, 0.5f);
    }

    [Fact]
    public void Damage_decreases_with_distance()
    {
        using var ground = new TestGround();
        var near = TestGround.Add("Near", new(4.25f, 0f, 30f));
        var far = TestGround.Add("Far", new(0f, 0f, 34.85f));
        ground.Frames(5);
        var grenade = SceneObject.Instantiate(Template(ground, 0.1f), new(0f, 0.7f, 30f), Quaternion.Identity);
        grenade.SetActive(true);
        grenade.GetComponent<Grenade>()!.Activate(0f, null);
        ground.Seconds(0.5f);
        Assert.Equal(100f - 16.7f, CharacterHealth.Get(near.SceneObject)!.Health, 0.4f);
        Assert.Equal(100f, CharacterHealth.Get(far.SceneObject)!.Health);
        Assert.Equal(0, GrenadeList.Count);
    }
}
