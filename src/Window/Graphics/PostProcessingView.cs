using System.Numerics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// The view that a picture was drawn with, for its post-processing. Directions are in camera space: x right, y up, z ahead.
/// </summary>
/// <param name="Lens">
/// Half the view's width and height at a distance of one meter, and the sideways offset of its center as a share of half the width.
/// </param>
/// <param name="ClipRange">Distances of the near and far clipping planes, in meters.</param>
/// <param name="Floor">Height below which there is nothing but reflections in a glossy floor.</param>
readonly record struct PostProcessingView(Quaternion Rotation, Vector3 Eye, Vector3 Lens, Vector2 ClipRange, float Floor)
{
    public static PostProcessingView Of(Camera camera)
    {
        var half = MathF.Tan(camera.FieldOfView * MathF.PI / 360f);
        return new(
            camera.Transform.Rotation,
            camera.Transform.Position,
            new(half * camera.Aspect, half, camera.CenterShift),
            new(camera.Near, camera.Far),
            camera.MirrorFloor ?? float.MinValue
        );
    }

    public void Apply(ShaderProgram program, in Daylight light)
    {
        var turn = Quaternion.Inverse(Rotation);
        light.Apply(program);
        program.Set("lens", Lens);
        program.Set("range", ClipRange);
        program.Set("up", Vector3.Transform(Vector3.UnitY, turn));
        program.Set("sunWay", Vector3.Transform(light.SunDirection, turn));
        program.Set("eyePlace", Eye);
        program.Set("lowest", Floor);
        program.Set("toWorldX", Vector3.Transform(Vector3.UnitX, turn));
        program.Set("toWorldZ", Vector3.Transform(Vector3.UnitZ, turn));
    }
}
