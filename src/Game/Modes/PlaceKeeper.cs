using System.Diagnostics;
using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Brings a place into the game world and out of it again without a late frame: it is made on another thread, then
/// switched on piece by piece from the grid outwards. The last place stays in memory, so that "again" is quick.
/// </summary>
public sealed class PlaceKeeper : Component
{
    /// <summary>How much of each frame switching may take; a single piece may take longer.</summary>
    const double SliceMilliseconds = 4.0;

    /// <summary>Times as much a frame while the loading cover hides the place.</summary>
    const int CoveredHurry = 7;

    /// <summary>Seconds that the cover stays for what stands farther off, once there is ground under the car.</summary>
    const float MostFillingSeconds = 0.5f;

    /// <summary>The most triangles of ground in a frame: the next step of the physics has to sort them in.</summary>
    const int MostTriangles = 600;

    /// <summary>
    /// Metres along each side of the squares that come one after the other: the picture merges what stands in such a square,
    /// and does it anew whenever something joins.
    /// </summary>
    const float SquareSize = 64f;

    public static PlaceKeeper? Instance;

    /// <summary>The one that is made or stands.</summary>
    [Runtime]
    IScenery? place;

    [Runtime]
    Task<SceneObject>? making;

    [Runtime]
    SceneObject? root;

    /// <summary>From the grid outwards; the first so many are on.</summary>
    [Runtime]
    Piece[] pieces = [];

    [Runtime]
    int shown;

    [Runtime]
    bool isWanted;

    [Runtime]
    bool isCovered;

    [Runtime]
    Vector3 beginning;

    /// <summary>Trees of places that nobody wants any more.</summary>
    [Runtime]
    readonly List<SceneObject> leaving = [];

    /// <summary>All of the wanted place stands; not while it is still being made.</summary>
    public bool IsComplete => isWanted && root && pieces.Length > 0 && shown == pieces.Length;

    protected override void OnCreated() => Instance = this;

    /// <summary>Under which the content registers the place of a race or a parking level.</summary>
    public static string AddressOf(string design) => design + "_ENV";

    public static Place? PlaceOf(Component? design) => design ? Game.Current.Assets.Load<Place>(AddressOf(design.Name)) : null;

    /// <summary>Whoever is let go there doesn't fall: the ground comes first.</summary>
    /// <param name="deepest">Metres below him at which it may lie.</param>
    public static bool HasGround(Transform who, float deepest = 4f)
    {
        const float above = 2f;
        return Physics.Raycast(who.Position + above * Vector3.UnitY, -Vector3.UnitY, out _, above + deepest, 1 << Layers.Ground);
    }

    /// <summary>Begins to make it, unless it is there already.</summary>
    public void Prepare(IScenery wanted)
    {
        if (ReferenceEquals(place, wanted))
            return;
        Forget();
        place = wanted;
        Make(wanted);
    }

    /// <summary>Its root; it fills in the next frames.</summary>
    public SceneObject Show(IScenery wanted, Vector3 from)
    {
        Prepare(wanted);
        (isWanted, isCovered, beginning) = (true, true, from);
        if (!root)
            root = new SceneObject(wanted.Name);
        else
            SortPieces();
        return root;
    }

    /// <summary>Goes on when the place may be seen: all of it stands, or at least what is near.</summary>
    public async Task Fill(EngineObject owner)
    {
        if (isWanted)
            await Delay.Until(() => IsComplete, MostFillingSeconds, owner);
        isCovered = false;
    }

    /// <summary>Out of sight and touch, but not forgotten.</summary>
    public void PutAway(SceneObject shownRoot)
    {
        if (root == shownRoot)
            isWanted = false;
    }

    async void Make(IScenery wanted)
    {
        Piece[] found = [];
        making = Game.Current.Scenes.MakeAside(wanted.Name, made =>
        {
            wanted.Build(made.Transform);
            // Else it would be done in the frame in which each is switched on.
            foreach (var ground in made.GetComponentsInChildren<MeshCollider>(includeInactive: true))
                ground.Prepare();
            found = PiecesOf(made.Transform);
        });
        SceneObject made;
        try
        {
            made = await making;
        }
        catch (Exception e)
        {
            Log.Error($"{wanted.Name} can't be made: {e}");
            if (ReferenceEquals(place, wanted))
                place = null;
            return;
        }
        // The player has changed his mind, or left the game scene.
        if (IsDestroyed || !ReferenceEquals(place, wanted))
        {
            Throw(made);
            return;
        }
        (pieces, shown) = (found, 0);
        Adopt(made);
    }

    /// <summary>All are off: they come one after the other.</summary>
    static Piece[] PiecesOf(Transform made)
    {
        List<Piece> pieces = [];
        for (var i = 0; i < made.ChildCount; i++)
        for (var j = 0; j < made.GetChild(i).ChildCount; j++)
        {
            var piece = made.GetChild(i).GetChild(j).SceneObject;
            var middle = piece.GetComponent<MeshRenderer>()?.Mesh is { } mesh
                ? mesh.Bounds.Transformed(piece.Transform.LocalToWorld).Centre
                : piece.Transform.Position;
            var square = new Vector2(MathF.Floor(middle.X / SquareSize) + 0.5f, MathF.Floor(middle.Z / SquareSize) + 0.5f) * SquareSize;
            var triangles = piece
                .GetComponentsInChildren<MeshCollider>(includeInactive: true)
                .Sum(static ground => ground.Mesh?.Submeshes.Sum(static part => part.Length / 3) ?? 0);
            piece.SetActive(false);
            pieces.Add(new(piece, square, triangles));
        }
        return [.. pieces];
    }

    /// <param name="Square">Middle of the square that it stands in.</param>
    /// <param name="Triangles">Those that wheels touch.</param>
    readonly record struct Piece(SceneObject Object, Vector2 Square, int Triangles);

    void Adopt(SceneObject made)
    {
        if (!root)
            root = new SceneObject(made.Name);
        while (made.Transform.ChildCount > 0)
            made.Transform.GetChild(0).SetParent(root.Transform, keepWorldPose: false);
        Destroy(made);
        SortPieces();
    }

    void SortPieces()
    {
        if (shown > 0 || pieces.Length == 0)
            return;
        // Those of one square stay together.
        var from = new Vector2(beginning.X, beginning.Z);
        pieces = [.. pieces.OrderBy(piece => Vector2.DistanceSquared(piece.Square, from)).ThenBy(static piece => piece.Square.X)];
    }

    protected override void OnFrame()
    {
        if (leaving.Count == 0 && shown == (isWanted ? pieces.Length : 0))
            return;
        var (begin, triangles, hurry) = (Stopwatch.GetTimestamp(), 0, isCovered ? CoveredHurry : 1);
        // A stepped game counts frames, not milliseconds: there all comes at once.
        do
        {
            if (isWanted && shown < pieces.Length)
            {
                triangles += pieces[shown].Triangles;
                pieces[shown++].Object.SetActive(true);
            }
            else if (!isWanted && shown > 0)
                pieces[--shown].Object.SetActive(false);
            else if (leaving.Count > 0)
                RemoveLast();
            else
                return;
        } while (
            Game.Current.Options.IsStepped
            || triangles < MostTriangles * hurry && Stopwatch.GetElapsedTime(begin).TotalMilliseconds < SliceMilliseconds * hurry
        );
    }

    /// <summary>At once: what waits for the end of the frame is in no slice, and hundreds would go together there.</summary>
    void RemoveLast()
    {
        DestroyNow(leaving[^1]);
        leaving.RemoveAt(leaving.Count - 1);
    }

    void Forget()
    {
        if (root)
            Throw(root, Array.ConvertAll(pieces, static piece => piece.Object));
        (place, root, pieces, shown, isWanted) = (null, null, [], 0, false);
    }

    /// <summary>The root goes last.</summary>
    void Throw(SceneObject old, params SceneObject[] parts)
    {
        leaving.Add(old);
        leaving.AddRange(parts);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }
}
