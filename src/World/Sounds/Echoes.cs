using System.Numerics;
using Rigwork.Core;

namespace ZarnWorld;

/// <summary>Makes covered places ring.</summary>
public static class Echoes
{
    /// <summary>How far beyond its walls a room is heard; hardly, as one soon stands under the open sky.</summary>
    const float Beyond = 1.06f;

    /// <summary>How loud the echo is beside the sound itself: an engine is heard twice as loud in a tunnel, not four times.</summary>
    const float Level = 0.27f;

    /// <summary>A box within the parent's axes, metres.</summary>
    public static SceneObject Add(Transform parent, Vector3 centre, Vector3 size, Quaternion rotation = default)
    {
        var room = new SceneObject("Echo", parent);
        (room.Transform.LocalPosition, room.Transform.LocalScale) = (centre, size);
        if (rotation != default)
            room.Transform.LocalRotation = rotation;
        room.AddComponent<ReverbZone>(static r => r.Level = Level);
        room.AddComponent<VehicleAudioZone>(z => z.MaxZoneDistanceMultiplier = Beyond);
        return room;
    }
}
