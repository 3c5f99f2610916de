using System.Numerics;

namespace ZarnWorld;

/// <summary>What a street lamp does at night: it lights what passes below, and a pool of light lies on the ground as that slopes.</summary>
static class CityLamps
{
    const float Along = 14f, Beside = 9f, Above = 0.05f;
    const int Steps = 2;

    /// <param name="heading">The lamp's arm reaches out along its own x.</param>
    public static void Shine(Transform parent, Vector3 foot, float heading)
    {
        var turn = Rotations.FromEuler(0f, heading, 0f);
        var (arm, street) = (Vector3.Transform(Vector3.UnitX, turn), Vector3.Transform(Vector3.UnitZ, turn));
        var middle = foot + arm * (StreetThings.LampReach + 1f);
        var builder = new MeshBuilder("Lamplight");
        for (var x = 0; x <= Steps; x++)
            for (var z = 0; z <= Steps; z++)
            {
                var (u, v) = (x / (float)Steps, z / (float)Steps);
                var place = middle + arm * (Beside * (u * 2f - 1f)) + street * (Along * (v * 2f - 1f));
                builder.Vertex(place with { Y = CityLand.Level(new(place.X, place.Z)) + Above }, Vector3.UnitY, new(u, v));
            }
        for (var x = 0; x < Steps; x++)
            for (var z = 0; z < Steps; z++)
            {
                var v = x * (Steps + 1) + z;
                builder.Quad(v, v + 1, v + Steps + 2, v + Steps + 1);
            }
        (SceneryModel.From("Lamplight", builder) with { CastsShadow = false }).Place(parent, default);
        var bulb = new SceneObject("Lamp's light", parent);
        bulb.Transform.SetPositionAndRotation(foot + arm * StreetThings.LampReach + 7.9f * Vector3.UnitY, Rotations.Look(-Vector3.UnitY,
            street));
        bulb.AddComponent<Light>(l => (l.Kind, l.Color, l.Intensity, l.Range, l.SpotAngle, l.CastsShadow, l.IsStreetLamp) =
            (LightKind.Spot, new(1f, 0.86f, 0.62f), 2.4f, 17f, 140f, false, true));
    }
}
