namespace Rigwork.Base;

/// <remarks>
/// Editing the lists of presets, for authors of the settings. References by index are updated. An invalid request is logged and changes
/// nothing.
/// </remarks>
public partial class ToolkitSettings
{
    public void AddCamera(VehicleCamera camera) => Add(ref cameras, camera, "camera");

    public void MoveCamera(int index, int newIndex) => Move(ref cameras, index, newIndex, "camera");

    public void RemoveCamera(int index) => Remove(ref cameras, index, "camera");

    public void AddTireCompound(VehicleTireCompound compound) => Add(ref tireCompounds, compound, "tire compound", compound.IsValid);

    public void MoveTireCompound(int index, int newIndex) => Move(ref tireCompounds, index, newIndex, "tire compound");

    public void RemoveTireCompound(int index) => Remove(ref tireCompounds, index, "tire compound");

    public void AddGround(VehicleGroundMapper.GroundModule ground) => Add(ref grounds, ground, "ground");

    public void MoveGround(int index, int newIndex) => Move(ref grounds, index, newIndex, "ground");

    public void RemoveGround(int index) => Remove(ref grounds, index, "ground");

    // ---- Engines; chargers refer to them ----

    public void AddEngine(VehicleEngine engine) => Add(ref engines, engine, "engine", engine.IsValid);

    public void MoveEngine(int index, int newIndex)
    {
        if (!Move(ref engines, index, newIndex, "engine"))
            return;
        foreach (var charger in Chargers)
            charger.RemapEngines(i => IndexAfterMove(i, index, newIndex));
    }

    public void RemoveEngine(int index)
    {
        if (!Remove(ref engines, index, "engine"))
            return;
        foreach (var charger in Chargers)
            charger.RemapEngines(i => IndexAfterRemoval(i, index));
    }

    // ---- Chargers; they are optional ----

    public void AddCharger(VehicleCharger charger)
    {
        if (charger is { IsValid: true, IsCompatible: true, HasIssues: false })
            Chargers = [.. Chargers, charger];
        else
            ToolkitDebug.Error(
                "Couldn't add the requested charger, due to its invalidity or it may has issues that need to be fixed before proceeding!",
                true
            );
    }

    public void MoveCharger(int index, int newIndex)
    {
        var chargers = Chargers;
        if (Move(ref chargers, index, newIndex, "charger"))
            Chargers = chargers;
    }

    public void RemoveCharger(int index)
    {
        if (Chargers.Length == 0)
            ToolkitDebug.Warning("Couldn't remove the requested charger, the list is already empty!", true);
        else if (index < 0 || index >= Chargers.Length)
            ToolkitDebug.Error("Couldn't remove the requested charger, it seems like the index is out of range!", true);
        else
            Chargers = [.. Chargers.Where((_, i) => i != index)];
    }

    // ---- AI layers; the chase relations refer to them ----

    /// <summary>Adds a layer whose cars chase the player. It also chases all other layers, and they chase it.</summary>
    public void AddAILayer(VehicleAILayer layer)
    {
        if (!Add(ref aiLayers!, layer, "AI layer"))
            return;
        var added = aiLayers.Length - 1;
        SetChases(
            aiChasePlayerLayers.Append(added),
            aiChaseLayerPairs.Concat(Enumerable.Range(0, added).SelectMany(i => new[] { (i, added), (added, i) }))
        );
    }

    public void MoveAILayer(int index, int newIndex)
    {
        if (Move(ref aiLayers!, index, newIndex, "AI layer"))
            RemapLayers(i => IndexAfterMove(i, index, newIndex));
    }

    public void RemoveAILayer(int index)
    {
        if (Remove(ref aiLayers!, index, "AI layer"))
            RemapLayers(i => IndexAfterRemoval(i, index));
    }

    void RemapLayers(Func<int, int> newIndexOf) =>
        SetChases(
            aiChasePlayerLayers.Select(newIndexOf).Where(i => i >= 0),
            aiChaseLayerPairs.Select(p => (newIndexOf(p.Chaser), newIndexOf(p.Chased))).Where(p => p is { Item1: >= 0, Item2: >= 0 })
        );

    void SetChases(IEnumerable<int> ofPlayer, IEnumerable<(int, int)> ofLayers)
    {
        aiChasePlayerLayers = [.. ofPlayer.Distinct()];
        aiChaseLayerPairs = [.. ofLayers.Distinct()];
    }

    // ---- Any list ----

    static bool Add<T>(ref T[] list, T preset, string kind, bool isValid = true)
    {
        if (!HasPresets(list, "add", kind))
            return false;
        if (isValid)
            list = [.. list, preset];
        else
            ToolkitDebug.Error($"Couldn't add the requested {kind} because it's invalid!", true);
        return isValid;
    }

    static bool Move<T>(ref T[] list, int index, int newIndex, string kind)
    {
        if (index < 0 || newIndex < 0 || Math.Max(index, newIndex) >= (list?.Length ?? 0))
        {
            ToolkitDebug.Error(
                $"Couldn't move the requested {kind} to its new position, seems like one of the indexes is out of range!",
                true
            );
            return false;
        }
        var order = list!.ToList();
        order.RemoveAt(index);
        order.Insert(newIndex, list![index]);
        list = [.. order];
        return true;
    }

    static bool Remove<T>(ref T[] list, int index, string kind)
    {
        if (!HasPresets(list, "remove", kind))
            return false;
        if (index < 0 || index >= list.Length)
            ToolkitDebug.Error($"Couldn't remove the requested {kind}, it seems like the index is out of range!", true);
        else if (list.Length == 1)
            ToolkitDebug.Warning($"Cannot remove more {kind}s from the list, that will cause internal problems to the controller!", true);
        else
        {
            list = [.. list.Where((_, i) => i != index)];
            return true;
        }
        return false;
    }

    static bool HasPresets<T>(T[]? list, string verb, string kind)
    {
        if (list is { Length: > 0 })
            return true;
        RefreshInternalErrors();
        ToolkitDebug.Error(
            $"Couldn't {verb} the requested {kind}, the controller is currently facing some internal problems that need to be fixed!",
            true
        );
        return false;
    }

    static int IndexAfterMove(int index, int from, int to)
    {
        if (index == from)
            return to;
        if (from < index && index <= to)
            return index - 1;
        if (to <= index && index < from)
            return index + 1;
        return index;
    }

    /// <summary>Returns −1 for the removed preset.</summary>
    static int IndexAfterRemoval(int index, int removed)
    {
        if (index == removed)
            return -1;
        return index > removed ? index - 1 : index;
    }
}
