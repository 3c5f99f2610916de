namespace ZarnEngine;

public sealed partial class SceneObject
{
    /// <summary>Returns the first component of this type; base classes and interfaces count, too.</summary>
    public T? GetComponent<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDestroyed)
                return found;
        return null;
    }

    public T GetOrAddComponent<T>()
        where T : Component, new() => GetComponent<T>() is { } found ? found : AddComponent<T>();

    public T[] GetComponents<T>()
        where T : class
    {
        var found = new List<T>();
        foreach (var component in components)
            if (component is T one && !component.IsDestroyed)
                found.Add(one);
        return [.. found];
    }

    /// <summary>Searches this object first, then its ancestors.</summary>
    public T? GetComponentInParent<T>(bool includeInactive = false)
        where T : class
    {
        for (var one = Transform; one is not null; one = one.Parent)
            if ((includeInactive || one.SceneObject.ActiveInHierarchy) && one.SceneObject.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Searches this object first, then everything below it, depth first.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (IsDestroyed || !includeInactive && !ActiveInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).SceneObject.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    public T[] GetComponentsInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return [.. found];
    }

    /// <summary>Adds all matches to the list: this object's own components first, then those below, depth first.</summary>
    public void GetComponentsInChildren<T>(List<T> into, bool includeInactive = false)
        where T : class
    {
        if (IsDestroyed || !includeInactive && !ActiveInHierarchy)
            return;
        foreach (var component in components)
            if (component is T one && !component.IsDestroyed)
                into.Add(one);
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.GetComponentsInChildren(into, includeInactive);
    }

    /// <summary>Finds an active object by name or, with slashes, by path from a root.</summary>
    public static SceneObject? Find(string nameOrPath) => Game.Current.Scenes.Find(nameOrPath);

    public static SceneObject? FindWithTag(string tag) => Game.Current.Scenes.FindWithTag(tag);

    /// <summary>Returns the first component of this type in the loaded scenes. Templates are never found.</summary>
    public static T? FindFirst<T>(bool includeInactive = false)
        where T : class => Game.Current.Scenes.FindFirst<T>(includeInactive);

    public static T[] FindAll<T>(bool includeInactive = false)
        where T : class => Game.Current.Scenes.FindAll<T>(includeInactive);
}
