using System.Numerics;
using Rigwork.Core;

namespace ZarnWorld;

/// <summary>Adds reverb to covered places.</summary>
public static class Echoes
{
    /// <summary>
    /// Range of the reverb as a multiple of the room's size. It ends close to the walls, because a car that leaves the room is in the open.
    /// </summary>
    const float RangeFactor = 1.06f;

    /// <summary>
    /// Loudness of the reverb relative to the sound itself. An engine should seem twice as loud in a tunnel, not four times.
    /// </summary>
    const float Level = 0.27f;

    /// <summary>Adds reverb to a box in the parent's local space. The size is in meters.</summary>
    public static SceneObject Add(Transform parent, Vector3 center, Vector3 size, Quaternion rotation = default)
    {
        var room = new SceneObject("Echo", parent);
        room.Transform.LocalPosition = center;
        room.Transform.LocalScale = size;
        if (rotation != default)
            room.Transform.LocalRotation = rotation;
        room.AddComponent<ReverbZone>(static r => r.Level = Level);
        room.AddComponent<VehicleAudioZone>(z => z.MaxZoneDistanceMultiplier = RangeFactor);
        return room;
    }
}
