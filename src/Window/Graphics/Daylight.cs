using System.Numerics;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Sun, sky and fog as the shaders want them, in linear light.</summary>
readonly struct Daylight(Surroundings around, Light? sun, uint shadowMap, Matrix4x4 shadowProjection)
{
    readonly Vector3 sunDirection = sun ? -sun.Transform.Forward : Vector3.UnitY;
    readonly Vector3 sunColor = sun ? Linear(sun.Color) * sun.Intensity : Vector3.Zero;
    readonly Vector3 skyTop = Linear(around.SkyTop), skyHorizon = Linear(around.Horizon), skyGround = Linear(around.Ground);
    // The shader counts in powers of two.
    readonly Vector4 fog = new(Linear(around.FogColor), around.FogDensity * 1.442695f);
    readonly float ambient = around.AmbientIntensity;

    /// <summary>On something without a side of its own, such as smoke.</summary>
    public Vector3 Average => Vector3.Min(sunColor * 0.4f + (skyTop + skyHorizon) * (0.5f * ambient), Vector3.One);

    /// <summary>0 without shadows.</summary>
    public readonly uint ShadowMap = shadowMap;
    public readonly Matrix4x4 ShadowProjection = shadowProjection;

    public void Apply(ShaderProgram program)
    {
        program.Set("sunDirection", sunDirection);
        program.Set("sunColor", sunColor);
        program.Set("skyTop", skyTop);
        program.Set("skyHorizon", skyHorizon);
        program.Set("skyGround", skyGround);
        program.Set("fog", fog);
        program.Set("ambient", ambient);
    }

    static Vector3 Linear(Color color) => new(color.R * color.R, color.G * color.G, color.B * color.B);
}
