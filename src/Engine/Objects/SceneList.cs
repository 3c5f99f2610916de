using System.Numerics;

namespace ZarnEngine;

/// <summary>The registered scenes, and those that are loaded.</summary>
public sealed partial class SceneList
{
    readonly Game game;
    readonly List<SceneDefinition> definitions = [];
    readonly List<Scene> loaded = [];

    /// <summary>Holds the objects that survive scene loads.</summary>
    readonly Scene persistent = new("Outliving", -1) { IsLoaded = true };

    readonly Scene templates = new("Templates", -1) { IsHeld = true };
    readonly List<SceneObject> becomingPersistent = [];
    Scene? building;
    Scene active;

    internal SceneList(Game game)
    {
        this.game = game;
        active = new Scene("", -1) { IsLoaded = true };
        loaded.Add(active);
    }

    /// <summary>Raised after the objects of the new active scene have been created and enabled.</summary>
    public Signal<(Scene Old, Scene New)> ActiveSceneChanged { get; } = new();

    /// <summary>Raised once, before the first scene is built, to set up what all scenes need.</summary>
    public event Action? FirstSceneDue;

    public IReadOnlyList<SceneDefinition> Definitions => definitions;
    public IReadOnlyList<Scene> Loaded => loaded;
    public Scene Active => active;

    internal Scene SceneOfNewObjects => building ?? active;

    /// <summary>Adds a scene to the list. Its index is the order of registration.</summary>
    public void Register(SceneDefinition definition)
    {
        if (definitions.Exists(d => d.Name == definition.Name))
            throw new ArgumentException($"There is already a scene named \"{definition.Name}\".");
        definitions.Add(definition);
    }

    /// <summary>Replaces the active scene on the next frame or, with a window, as soon as the picture is dark.</summary>
    public SceneLoad LoadAsync(int index) => LoadAsync(definitions[index].Name);

    public SceneLoad LoadAsync(string name)
    {
        var definition = definitions.Find(d => d.Name == name) ?? throw new ArgumentException($"There is no scene named \"{name}\".");
        var load = new SceneLoad();
        if (game.Window is null)
            game.Context.RunNextFrame(Change);
        else
            game.Fade.Darken(Change);
        return load;

        void Change()
        {
            Load(definition);
            load.Complete();
        }
    }

    /// <summary>Loads the scene immediately, for startup and tests.</summary>
    public void Load(string name) =>
        Load(definitions.Find(d => d.Name == name) ?? throw new ArgumentException($"There is no scene named \"{name}\"."));

    void Load(SceneDefinition definition)
    {
        RunFirstSceneHook();
        var old = active;
        DestroyRoots(old);
        Time.Scale = 1f; // The old scene may have been paused.
        loaded.Remove(old);
        old.IsLoaded = false;

        var scene = new Scene(definition.Name, definitions.IndexOf(definition)) { IsHeld = true };
        building = scene;
        game.Window?.StayResponsive(); // On a slow computer, building the first scene takes seconds.
        try
        {
            definition.Build();
        }
        catch (Exception e)
        {
            Log.Exception(e, null);
        }
        finally
        {
            building = null;
        }
        AuthoredCheck.Run(scene);

        active = scene;
        loaded.Add(scene);
        scene.IsLoaded = true;
        scene.Release();
        foreach (var root in becomingPersistent)
            KeepAcrossLoads(root);
        becomingPersistent.Clear();
        game.NamedValues.ForgetDestroyed();
        ActiveSceneChanged.Raise((old, scene));
    }

    void RunFirstSceneHook()
    {
        if (FirstSceneDue is not { } hook)
            return;
        FirstSceneDue = null;
        try
        {
            hook();
        }
        catch (Exception e)
        {
            Log.Exception(e, null);
        }
    }

    /// <summary>Keeps the target's root object when another scene is loaded.</summary>
    public void KeepAcrossLoads(SceneObject target)
    {
        var root = target.Transform.Root.SceneObject;
        if (root.Scene == persistent || root.Scene == templates)
            return;
        // While the scene is being built, the object stays in it. It moves after all of the scene's objects have been activated together.
        if (root.Scene == building)
        {
            becomingPersistent.Add(root);
            return;
        }
        root.Scene.RemoveRoot(root);
        persistent.AddRoot(root);
    }

    /// <summary>
    /// Creates a template: an object tree whose fields can be read and set, but which is never active and never found by searches.
    /// Everything that <paramref name="build"/> creates belongs to it.
    /// </summary>
    public SceneObject MakeTemplate(string name, Action<SceneObject> build) => MakeTemplate(() => new SceneObject(name), build);

    /// <summary>Creates a template for a part of the interface. Its root is a rectangle that fills its parent.</summary>
    public SceneObject MakeWindowTemplate(string name, Action<RectTransform> build) =>
        MakeTemplate(
            () => SceneObject.NewRect(name),
            template =>
            {
                var root = (RectTransform)template.Transform;
                root.AnchorMin = Vector2.Zero;
                root.AnchorMax = Vector2.One;
                root.SizeDelta = Vector2.Zero;
                build(root);
            }
        );

    SceneObject MakeTemplate(Func<SceneObject> makeRoot, Action<SceneObject> build)
    {
        var before = building;
        building = templates;
        try
        {
            var template = makeRoot();
            build(template);
            AuthoredCheck.Run(template);
            game.Window?.StayResponsive(); // A scene may need hundreds of templates at once.
            return template;
        }
        finally
        {
            building = before;
        }
    }

    public bool IsTemplate(SceneObject target) => target.Scene == templates;

    internal void DestroyAll()
    {
        foreach (var scene in (Scene[])[.. loaded, persistent, templates])
            DestroyRoots(scene);
    }

    void DestroyRoots(Scene scene)
    {
        // Several rounds, because OnDestroyed may create new objects.
        for (var round = 0; round < 5 && scene.Roots.Count > 0; round++)
            foreach (var root in scene.Roots.ToArray())
                game.DestroyNow(root);
    }

    // ---- Searches ----

    IEnumerable<SceneObject> Roots()
    {
        foreach (var scene in loaded)
        foreach (var root in scene.Roots)
            yield return root;
        foreach (var root in persistent.Roots)
            yield return root;
    }

    internal SceneObject? Find(string nameOrPath)
    {
        var slash = nameOrPath.IndexOf('/');
        foreach (var root in Roots())
        {
            if (slash < 0)
            {
                if (First(root, o => o.Name == nameOrPath) is { } found)
                    return found;
            }
            else if (
                root.Name == nameOrPath[..slash]
                && !root.IsDestroyed
                && root.Transform.Find(nameOrPath[(slash + 1)..]) is { } below
                && below.SceneObject.ActiveInHierarchy
            )
                return below.SceneObject;
        }
        return null;
    }

    internal SceneObject? FindWithTag(string tag)
    {
        foreach (var root in Roots())
            if (First(root, o => o.Tag == tag) is { } found)
                return found;
        return null;
    }

    internal T? FindFirst<T>(bool includeInactive)
        where T : class
    {
        foreach (var root in Roots())
            if (root.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    internal T[] FindAll<T>(bool includeInactive)
        where T : class
    {
        var found = new List<T>();
        foreach (var root in Roots())
            root.GetComponentsInChildren(found, includeInactive);
        return [.. found];
    }

    static SceneObject? First(SceneObject tree, Predicate<SceneObject> wanted)
    {
        if (tree.IsDestroyed || !tree.ActiveInHierarchy)
            return null;
        if (wanted(tree))
            return tree;
        for (var i = 0; i < tree.Transform.ChildCount; i++)
            if (First(tree.Transform.GetChild(i).SceneObject, wanted) is { } found)
                return found;
        return null;
    }
}
