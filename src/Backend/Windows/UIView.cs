namespace Nimbo.UI;

/// <summary>
/// Opens windows. Each template has one instance, which moves to the front when it is requested again. Windows belong to their scene, and
/// are created again after a scene load.
/// </summary>
public sealed class UIView : Component
{
    const string InstanceName = "UIView(Object)";
    internal const string CanvasPath = "UI/CanvasMain";

    [Runtime]
    readonly Dictionary<int, SceneObject> WindowsDictionary = [];

    [Runtime]
    Transform? rootWindow;

    static UIView? instance;

    public static UIView Instance
    {
        get
        {
            if (instance == null)
                instance = new SceneObject(InstanceName).AddComponent<UIView>();
            return instance!;
        }
    }
    public static SceneObject RootCanvas => Instance.RootWindow.SceneObject;

    public static SceneObject ShowWindow(SceneObject template) => Instance.ShowOrCreateWindows(template.Number, template);

    public static void HideWindow(SceneObject template) => Instance.HideWindow(template.Number);

    /// <summary>Returns null if the template was never shown.</summary>
    public static SceneObject? GetInstance(SceneObject template) => Instance.GetInstance(template.Number);

    /// <summary>Whether any window is open. The currency bar doesn't count, because it has its own canvas.</summary>
    public static bool HasOpenWindow
    {
        get
        {
            if (instance == null || instance.rootWindow == null)
                return false;
            for (var i = 0; i < instance.rootWindow.ChildCount; i++)
                if (instance.rootWindow.GetChild(i).SceneObject.ActiveSelf)
                    return true;
            return false;
        }
    }

    /// <summary>Closes all windows except those made from the given templates.</summary>
    public static void CloseOpen(params ReadOnlySpan<SceneObject> except)
    {
        if (instance == null || instance.rootWindow == null)
            return;
        List<SceneObject?> kept = [];
        foreach (var template in except)
            kept.Add(GetInstance(template));
        for (var i = instance.rootWindow.ChildCount - 1; i >= 0; i--)
            if (instance.rootWindow.GetChild(i).SceneObject is var window && !kept.Contains(window))
                window.SetActive(false);
    }

    public static void HideAll() => Instance.HideAllWindows();

    public Transform RootWindow
    {
        get
        {
            if (rootWindow == null)
                rootWindow = FindRoot().Transform;
            return rootWindow!;
        }
    }

    public SceneObject ShowOrCreateWindows(int id, SceneObject template)
    {
        var window = GetInstance(id);
        if (window == null)
            WindowsDictionary[id] = window = SceneObject.Instantiate(template, RootWindow);
        else
            window!.SetActive(true);
        window!.Transform.SetAsLastSibling();
        return window;
    }

    public void HideWindow(int id)
    {
        var window = GetInstance(id);
        if (window == null)
            Log.Detail("Window not found");
        else
            window!.SetActive(false);
    }

    public void HideAllWindows()
    {
        foreach (var id in WindowsDictionary.Keys.ToArray())
            HideWindow(id);
    }

    public SceneObject? GetInstance(int id) => WindowsDictionary.TryGetValue(id, out var window) && window ? window : null;

    static SceneObject FindRoot()
    {
        if (SceneObject.FindFirst<CanvasRoot>() is { } marked)
            return marked.SceneObject;
        var template = Game.Current.Assets.Load<SceneObject>(CanvasPath) ?? NimboScriptable.Get<CommonPrefabs>().Canvas;
        return SceneObject.Instantiate(template);
    }
}
