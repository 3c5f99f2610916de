namespace ZarnStudios;

/// <summary>Binds clothes to its character's skeleton.</summary>
public sealed class ClothingSystem : Component
{
    /// <summary>The clothes of the character created last.</summary>
    public static ClothingSystem? Instance;

    /// <summary>Clothes are bound to the bones below this object.</summary>
    public Transform? skeletonRoot;

    /// <summary>Parent of a mesh while its bones are assigned. The mesh takes on this object's pose and scale.</summary>
    public Transform? jacketSlot;

    /// <summary>The piece to put on.</summary>
    public Transform? jacketObj;

    protected override void OnCreated() => Instance = this;

    /// <summary>Binds all meshes of the piece, at every level of detail.</summary>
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

    /// <summary>Returns the parent itself or the first match below it, depth first. Returns null if there is none.</summary>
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
