using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Tool that builds a world from one large model. It cuts a detailed mesh and its simplified counterpart (the first two children) into
/// square cells that load and unload around the player.
/// </summary>
public sealed class GridSlicer : Component
{
    const string CutMaterial = "SliceMaterial";

    /// <summary>Material of the cut faces.</summary>
    [Authored]
    public Material sliceMaterial = null!;

    /// <summary>The objects to cut, and afterward the cells.</summary>
    public SceneObject?[]? go = [];

    [Runtime]
    public List<SceneObject> splitedObjects = [];

    /// <summary>Side length of the whole area, in meters.</summary>
    public int sliceSize = 500;

    /// <summary>Side length of a cell, in meters.</summary>
    public int cellSize = 50;

    [Runtime]
    Material?[] objectMaterials = [];

    public void SlicerGrid() => SliceGrid(Vector3.Zero, sliceSize, cellSize);

    /// <summary>Cuts along the object's local x and y axes.</summary>
    public void SliceGrid(Vector3 center, int size, int cellSize)
    {
        go = [.. go ?? [], Transform.GetChild(0).SceneObject, Transform.GetChild(1).SceneObject];
        splitedObjects = [];
        objectMaterials = go[0]!.GetComponent<MeshRenderer>()!.SharedMaterials;
        foreach (var one in go)
        {
            if (!one)
                continue;
            List<SceneObject> pieces = [one];
            foreach (var axis in (Vector3[])[Vector3.UnitX, Vector3.UnitY])
                for (var at = -size / 2; at <= size / 2; at += cellSize)
                    pieces =
                    [
                        .. pieces.SelectMany(piece =>
                            SliceObject(piece, center + axis * at, axis) is { Count: > 0 } parts ? parts : [piece]
                        ),
                    ];
        }
        CheckMaterials();
        ClearMissing();
    }

    /// <summary>Returns the new pieces, the upper one first, or an empty list if nothing was cut.</summary>
    public List<SceneObject> SliceObject(SceneObject? targetObject, Vector3 planePoint, Vector3 planeNormal)
    {
        if (!targetObject || !targetObject.ActiveSelf || targetObject.GetComponent<MeshRenderer>() is not { Mesh: { } mesh } shown)
            return [];
        var scale = targetObject.Transform.LocalScale;
        if (PlaneCut.Cut(mesh, planePoint / scale, planeNormal * scale) is not var (above, below))
            return [];
        List<SceneObject> parts = [Piece(above, "upper"), Piece(below, "lower")];
        splitedObjects.AddRange(parts);
        DestroyNow(targetObject);
        return parts;

        SceneObject Piece(Mesh part, string side)
        {
            var piece = new SceneObject($"{targetObject.Name} {side}");
            piece.Transform.SetPositionAndRotation(targetObject.Transform.Position, targetObject.Transform.Rotation);
            piece.Transform.LocalScale = scale;
            piece.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (part, [.. shown.SharedMaterials, sliceMaterial]));
            return piece;
        }
    }

    // ---- Materials ----

    public void CheckMaterials()
    {
        foreach (var piece in splitedObjects)
            if (piece && piece.GetComponent<MeshRenderer>() is { } shown)
                ReplaceMatchingMaterials(objectMaterials, shown.SharedMaterials);
    }

    /// <summary>
    /// Replaces each material with the original of the same name. Names match even if an importer has replaced special characters with
    /// underscores.
    /// </summary>
    public void ReplaceMatchingMaterials(Material?[] bigList, Material?[] smallList)
    {
        for (var i = 0; i < smallList.Length; i++)
        {
            if (smallList[i] is not { } own)
                continue;
            smallList[i] = own.Name.Contains(CutMaterial) ? sliceMaterial : FindMatchingMaterial(own, bigList) ?? own;
        }
    }

    public static Material? FindMatchingMaterial(Material fbxMat, Material?[] originals) =>
        Array.Find(originals, original => original is not null && NormalizeName(original.Name) == fbxMat.Name);

    public static string NormalizeName(string name) =>
        string.Concat(name.Select(static letter => letter is ' ' or '.' or '-' or '+' or '(' or '&' or ')' ? '_' : letter));

    // ---- Cells ----

    public void ClearMissing()
    {
        splitedObjects.RemoveAll(static piece => !piece);
        go = ReparentObjects(splitedObjects, null);
        splitedObjects = [];
    }

    /// <summary>
    /// Pairs each detailed piece with its simplified counterpart. The list holds all detailed pieces first, then the simplified ones in the
    /// same order.
    /// </summary>
    public static SceneObject[] ReparentObjects(IReadOnlyList<SceneObject> pieces, Transform? parentRoot)
    {
        List<SceneObject> cells = [];
        var half = pieces.Count / 2;
        for (var i = 0; i < half; i++)
        {
            var (fine, plain) = (pieces[i], pieces[half + i]);
            if (!fine || !plain)
                continue;
            if (fine.GetComponent<MeshRenderer>() is not { } near || plain.GetComponent<MeshRenderer>() is not { } far)
            {
                Log.Error("Objelerde Renderer yok!");
                break;
            }
            var cell = new SceneObject($"LodGroup_{fine}_{i}", parentRoot);
            fine.Transform.SetParent(cell.Transform);
            plain.Transform.SetParent(cell.Transform);
            var middle = near.Bounds.Center;
            var lod = cell.AddComponent<DistanceLODWithProbes>(c => c.tmpPos = middle);
            near.DetailOf = cell.Transform;
            near.MaxDistance = lod.lod0Distance;
            far.DetailOf = cell.Transform;
            far.MinDistance = lod.lod0Distance;
            far.MaxDistance = lod.lod1Distance;
            cells.Add(cell);
        }
        return [.. cells];
    }
}
