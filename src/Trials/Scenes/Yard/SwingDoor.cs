using System.Numerics;

namespace ZarnTrials;

/// <summary>Opens away from people who come near.</summary>
sealed class SwingDoor : Component
{
    const float Near = 1.5f;
    const float OpenDegrees = 95f;
    const float Rate = 4f;

    [Runtime]
    float open;

    [Runtime]
    float closed;

    [Runtime]
    Vector3 middle;

    [Runtime]
    Vector3 ahead;

    protected override void OnStart()
    {
        closed = Transform.LocalEulerAngles.Y;
        middle = Transform.Position + Transform.Right * 0.5f;
        ahead = Transform.Forward;
    }

    protected override void OnFrame()
    {
        var wanted = 0f;
        for (var i = 0; i < Characters.Count; i++)
        {
            var offset = Characters.Get(i).Object!.Transform.Position - middle;
            if (offset.Length() < Near)
                wanted = Vector3.Dot(offset, ahead) < 0f ? -OpenDegrees : OpenDegrees;
        }
        // Once the door has started to open, it keeps its direction. Otherwise, it would hit the person passing through.
        if (wanted != 0f && MathF.Abs(open) > 5f)
            wanted = MathF.CopySign(OpenDegrees, open);
        var before = open;
        Util.Lerp(ref open, wanted, Rate);
        if (MathF.Abs(open - before) > 0.01f)
            Transform.LocalRotation = Rotations.FromEuler(0f, closed + open, 0f);
    }
}
