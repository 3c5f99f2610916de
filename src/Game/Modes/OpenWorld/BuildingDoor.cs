namespace ZarnStudios;

/// <summary>A door of a building in the city. It's locked unless there are rooms behind it.</summary>
public sealed class BuildingDoor : Component
{
    /// <summary>Angle of the open leaves. They then lie against the wall beside the doorway, where they don't hide anybody.</summary>
    const float OpenDegrees = 172f;

    const float SwingSeconds = 0.7f;

    /// <summary>One or two leaves, each with its own hinge.</summary>
    [Authored]
    public Transform[] Leaves = [];

    [Runtime]
    bool isOpen;

    [Runtime]
    bool isLocked = true;

    [Runtime]
    float swing;

    /// <summary>Whether the door should be open. A locked door stays closed until it's unlocked.</summary>
    public bool IsOpen
    {
        get => isOpen;
        set
        {
            isOpen = value;
            LetThrough();
        }
    }

    /// <summary>True while the rooms behind the door aren't loaded.</summary>
    public bool IsLocked
    {
        get => isLocked;
        set
        {
            isLocked = value;
            LetThrough();
        }
    }

    /// <summary>
    /// Lets characters walk through the leaves of an open door. Paths ignore the leaves, so characters would otherwise get stuck behind
    /// them.
    /// </summary>
    void LetThrough()
    {
        foreach (var leaf in Leaves)
            if (leaf.SceneObject.GetComponent<BoxCollider>() is { } solid)
                solid.ExcludedLayers = isOpen && !isLocked ? 1 << Layers.Character : 0;
        if (GetComponent<NavigationDoor>() is { } door)
            door.IsOpen = isOpen && !isLocked;
    }

    protected override void OnFrame()
    {
        var wanted = isOpen && !isLocked ? 1f : 0f;
        if (swing == wanted)
            return;
        swing =
            MathF.Abs(wanted - swing) < Time.Delta / SwingSeconds ? wanted : swing + MathF.Sign(wanted - swing) * Time.Delta / SwingSeconds;
        var turned = OpenDegrees * swing * swing * (3f - 2f * swing);
        for (var i = 0; i < Leaves.Length; i++)
            Leaves[i].LocalRotation = Rotations.FromEuler(0f, i == 0 ? -turned : turned, 0f);
    }

    /// <summary>Adds a door. The doorway is given in the building's local space.</summary>
    public static BuildingDoor Add(Transform building, Doorway doorway)
    {
        var door = new SceneObject(doorway.Name, building);
        (door.Transform.LocalPosition, door.Transform.LocalRotation) = (
            doorway.Place,
            Rotations.FromEuler(0f, doorway.IsAlongX ? 0f : 90f, 0f)
        );
        var isDouble = doorway.Width > 1.7f;
        Transform[] leaves = isDouble
            ?
            [
                HouseDoor.AddLeaf(door.Transform, -doorway.Width / 2f, doorway.Width / 2f),
                HouseDoor.AddLeaf(door.Transform, doorway.Width / 2f, -doorway.Width / 2f),
            ]
            : [HouseDoor.AddLeaf(door.Transform, -doorway.Width / 2f, doorway.Width)];
        door.AddComponent<NavigationDoor>(d => d.Size = new(doorway.Width, 2f, 1.4f));
        return door.AddComponent<BuildingDoor>(d => d.Leaves = leaves);
    }
}
