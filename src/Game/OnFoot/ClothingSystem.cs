namespace ZarnStudios;

/// <summary>Hangs clothes on the skeleton of the figure that it sits on.</summary>
public sealed class ClothingSystem : Component
{
    /// <summary>The clothes of the figure made last.</summary>
    public static ClothingSystem? Instance;

    /// <summary>Clothes follow the bones below it.</summary>
    public Transform? skeletonRoot;

    /// <summary>Gives a piece its scale before it is bound.</summary>
    public Transform? jacketSlot;

    /// <summary>What to put on.</summary>
    public Transform? jacketObj;

    protected override void OnCreated() => Instance = this;

    /// <summary>Binds all meshes of the piece: near, and as it is seen from afar.</summary>
    public void Equip()
    {
        if (!jacketObj)
            return;
        foreach (var cloth in jacketObj.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
            EquipCloth(cloth);
    }

    public void EquipCloth(SkinnedMeshRenderer? cloth)
    {
        if (!cloth || !skeletonRoot)
            return;
        Log.Detail("Equip Cloth : " + cloth.Name);
        // The piece itself can't become its own child.
        var isChild = jacketObj && !ReferenceEquals(cloth.Transform, jacketObj);
        if (isChild && jacketSlot)
            cloth.Transform.SetParent(jacketSlot, keepWorldPose: false);
        cloth.Bones = [.. cloth.Mesh?.Skin?.BoneNames.Select(name => FindChildByName(skeletonRoot, name)) ?? []];
        if (isChild)
            cloth.Transform.SetParent(jacketObj);
    }

    /// <summary>The parent itself or the first below it, depth first; null when there is none.</summary>
    public static Transform? FindChildByName(Transform parent, string name)
    {
        if (parent.Name == name)
            return parent;
        for (var i = 0; i < parent.ChildCount; i++)
            if (FindChildByName(parent.GetChild(i), name) is { } found)
                return found;
        return null;
    }
}
