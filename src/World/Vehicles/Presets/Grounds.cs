using Rigwork.Core;
using GroundModule = Rigwork.Core.VehicleGroundMapper.GroundModule;

namespace ZarnWorld;

public static class Grounds
{
    internal static GroundModule[] Build()
    {
        var grounds = new GroundModule[Enum.GetValues<Ground>().Length];
        foreach (var ground in Enum.GetValues<Ground>()) grounds[(int)ground] = Make(ground);
        return grounds;
    }

    /// <summary>Says of what the colliders of this object are. A wheel takes the ground of the collider it touches.</summary>
    public static void SetGround(this SceneObject surface, Ground ground)
    {
        surface.Layer = VehicleContent.GroundLayer;
        surface.AddComponent<VehicleGroundMapper>(m => m.map = [(int)ground]);
    }

    static GroundModule Make(Ground ground)
    {
        var (grip, isOffRoad) = ground switch
        {
            Ground.Concrete => (0.96f, false),
            Ground.Kerb => (0.9f, false),
            Ground.Gravel => (0.62f, true),
            Ground.Dirt => (0.7f, true),
            Ground.Grass => (0.55f, true),
            Ground.Sand => (0.45f, true),
            _ => (1f, false),
        };
        return new(ground.ToString()) { FrictionStiffness = grip, isOffRoad = isOffRoad, useSpeedEmission = isOffRoad };
    }
}
