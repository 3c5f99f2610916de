namespace ZarnStudios;

/// <summary>A door of a building in the city. It is locked unless there are rooms behind it.</summary>
public sealed class BuildingDoor : Component
{
    /// <summary>Open leaves lie in the wall beside the doorway: they hide nobody, neither in the rooms nor before them.</summary>
    const float OpenDegrees = 172f;
    const float SwingSeconds = 0.7f;

    /// <summary>One or two, each about its own hinge; with how far it turns, degrees.</summary>
    [Authored]
    public Transform[] Leaves = [];

    [Runtime]
    bool isOpen,
        isLocked = true;

    [Runtime]
    float swing;

    /// <summary>One that is locked opens as soon as it can.</summary>
    public bool IsOpen
    {
        get => isOpen;
        set
        {
            isOpen = value;
            LetThrough();
        }
    }

    /// <summary>There is nothing behind it.</summary>
    public bool IsLocked
    {
        get => isLocked;
        set
        {
            isLocked = value;
            LetThrough();
        }
    }

    /// <summary>Nobody gets stuck behind a leaf that stands open: paths don't know where it is.</summary>
    void LetThrough()
    {
        foreach (var leaf in Leaves)
            if (leaf.SceneObject.GetComponent<BoxCollider>() is { } solid)
                solid.ExcludedLayers = isOpen && !isLocked ? 1 << Layers.Character : 0;
        if (GetComponent<NavigationDoor>() is { } way)
            way.IsOpen = isOpen && !isLocked;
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

    /// <summary>In the frame of the building that the doorway belongs to.</summary>
    public static BuildingDoor Add(Transform building, Doorway way)
    {
        var door = new SceneObject(way.Name, building);
        (door.Transform.LocalPosition, door.Transform.LocalRotation) = (way.Place, Rotations.FromEuler(0f, way.IsAcross ? 0f : 90f, 0f));
        var isDouble = way.Width > 1.7f;
        Transform[] leaves = isDouble
            ?
            [
                HouseDoor.AddLeaf(door.Transform, -way.Width / 2f, way.Width / 2f),
                HouseDoor.AddLeaf(door.Transform, way.Width / 2f, -way.Width / 2f),
            ]
            : [HouseDoor.AddLeaf(door.Transform, -way.Width / 2f, way.Width)];
        door.AddComponent<NavigationDoor>(d => d.Size = new(way.Width, 2f, 1.4f));
        return door.AddComponent<BuildingDoor>(d => d.Leaves = leaves);
    }
}
