using System.Diagnostics;
using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Brings a place into the game world and out of it again without a late frame: it is made on another thread, then
/// switched on piece by piece from the grid outwards. The last place stays in memory, so that "again" is quick.
/// </summary>
public sealed class PlaceKeeper : Component
{
    /// <summary>Of each frame that switching may take; a single piece may take longer.</summary>
    const double SliceMilliseconds = 4.0;

    public static PlaceKeeper? Instance;

    /// <summary>The one that is made or stands.</summary>
    [Runtime] Place? place;
    [Runtime] Task<SceneObject>? making;
    [Runtime] SceneObject? root;
    /// <summary>From the grid outwards; the first so many are on.</summary>
    [Runtime] SceneObject[] pieces = [];
    [Runtime] int shown;
    [Runtime] bool isWanted;
    [Runtime] Vector3 beginning;
    /// <summary>Of places that nobody wants any more.</summary>
    [Runtime] readonly List<SceneObject> leaving = [];

    /// <summary>All of the wanted place stands.</summary>
    public bool IsComplete => isWanted && root && shown == pieces.Length;

    protected override void OnCreated() => Instance = this;

    /// <summary>Begins to make it, unless it is there already.</summary>
    public void Prepare(Place wanted)
    {
        if (ReferenceEquals(place, wanted)) return;
        Forget();
        place = wanted;
        Make(wanted);
    }

    /// <summary>Its root; it fills in the next frames.</summary>
    public SceneObject Show(Place wanted, Vector3 from)
    {
        Prepare(wanted);
        (isWanted, beginning) = (true, from);
        if (!root) root = new SceneObject(wanted.Name);
        else SortPieces();
        return root;
    }

    /// <summary>Out of sight and touch, but not forgotten.</summary>
    public void PutAway(SceneObject shownRoot)
    {
        if (root == shownRoot) isWanted = false;
    }

    async void Make(Place wanted)
    {
        making = Game.Current.Scenes.MakeAside(wanted.Name, made =>
        {
            wanted.Build(made.Transform);
            // Else it would be done in the frame in which each is switched on.
            foreach (var ground in made.GetComponentsInChildren<MeshCollider>(includeInactive: true)) ground.Prepare();
        });
        SceneObject made;
        try { made = await making; }
        catch (Exception e)
        {
            Log.Error($"{wanted.Name} can't be made: {e}");
            if (ReferenceEquals(place, wanted)) place = null;
            return;
        }
        // The player has changed his mind, or left the game scene.
        if (IsDestroyed || !ReferenceEquals(place, wanted)) { Throw(made); return; }
        Adopt(made);
    }

    void Adopt(SceneObject made)
    {
        if (!root) root = new SceneObject(made.Name);
        var found = new List<SceneObject>();
        for (var i = 0; i < made.Transform.ChildCount; i++)
        {
            var group = made.Transform.GetChild(i);
            for (var j = 0; j < group.ChildCount; j++) found.Add(group.GetChild(j).SceneObject);
        }
        foreach (var piece in found) piece.SetActive(false);
        while (made.Transform.ChildCount > 0) made.Transform.GetChild(0).SetParent(root.Transform, keepWorldPose: false);
        Destroy(made);
        (pieces, shown) = ([.. found], 0);
        SortPieces();
    }

    void SortPieces()
    {
        if (shown > 0 || pieces.Length == 0) return;
        var distances = Array.ConvertAll(pieces, piece => DistanceTo(piece));
        Array.Sort(distances, pieces);
    }

    float DistanceTo(SceneObject piece) => piece.GetComponent<MeshRenderer>()?.Mesh is { } mesh
        ? Vector3.Distance(mesh.Bounds.Transformed(piece.Transform.LocalToWorld).ClosestPoint(beginning), beginning)
        : Vector3.Distance(piece.Transform.Position, beginning);

    protected override void OnFrame()
    {
        if (leaving.Count == 0 && shown == (isWanted ? pieces.Length : 0)) return;
        var begin = Stopwatch.GetTimestamp();
        // A stepped game counts frames, not milliseconds: there all comes at once.
        do
        {
            if (isWanted && shown < pieces.Length) pieces[shown++].SetActive(true);
            else if (!isWanted && shown > 0) pieces[--shown].SetActive(false);
            else if (leaving.Count > 0) RemoveLast();
            else return;
        }
        while (Game.Current.Options.IsStepped || Stopwatch.GetElapsedTime(begin).TotalMilliseconds < SliceMilliseconds);
    }

    void RemoveLast()
    {
        Destroy(leaving[^1]);
        leaving.RemoveAt(leaving.Count - 1);
    }

    void Forget()
    {
        if (root) Throw(root, pieces);
        (place, root, pieces, shown, isWanted) = (null, null, [], 0, false);
    }

    /// <summary>The root goes last.</summary>
    void Throw(SceneObject old, params SceneObject[] pieces)
    {
        leaving.Add(old);
        leaving.AddRange(pieces);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }
}
