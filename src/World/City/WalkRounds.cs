using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Routes for people out for a walk: around a block on the sidewalks, then across the street and around the next block. In the center,
/// others walk down one side of a street and up the other, so somebody is always crossing.
/// </summary>
public sealed class WalkRounds
{
    const int MaxCorners = 40;
    static readonly Lazy<WalkRounds> city = new(static () => new(CityPlan.Streets));

    readonly List<Vector3[]> rounds = [];

    /// <summary>Created once, on whichever thread asks first.</summary>
    public static WalkRounds OfCity => city.Value;

    /// <summary>Each round in both directions.</summary>
    public IReadOnlyList<Vector3[]> All => rounds;

    WalkRounds(StreetNet net)
    {
        var edges = net.Edges.ToDictionary(static edge => (edge.Street, edge.Side));
        var faceAt = new Dictionary<(int, int), StreetNet.Face>();
        foreach (var face in net.Faces)
        foreach (var side in face.Sides)
            faceAt[side] = face;
        foreach (var face in net.Faces)
        {
            // Only cross a street that has crosswalks at both ends.
            var crossable = face
                .Sides.Where(side =>
                    edges.ContainsKey(side)
                    && edges.ContainsKey((side.Street, -side.Side))
                    && net.HasCrossing(net.Streets[side.Street].From)
                    && net.HasCrossing(net.Streets[side.Street].To)
                )
                .ToArray();
            if (crossable.Length == 0)
                continue;
            var (street, onSide) = crossable[rounds.Count / 2 % crossable.Length];
            Vector3[] round = [.. Round(face, (street, onSide)), .. Round(faceAt[(street, -onSide)], (street, -onSide))];
            if (round.Length is < 4 or > MaxCorners)
                continue;
            rounds.Add(round);
            rounds.Add([.. round.Reverse()]);
        }
        for (var s = 0; s < net.Streets.Count; s++)
        {
            if (
                !edges.TryGetValue((s, 1), out var left)
                || !edges.TryGetValue((s, -1), out var right)
                || !net.HasCrossing(net.Streets[s].From)
                || !net.HasCrossing(net.Streets[s].To)
                || CityMap.At(left.From) != District.Center
                || CityMap.At(right.From) != District.Center
            )
                continue;
            Vector3[] round = [.. Along(left), .. Along(right)];
            rounds.Add(round);
            rounds.Add([.. round.Reverse()]);
        }

        IEnumerable<Vector3> Round(StreetNet.Face face, (int Street, int Side) first)
        {
            var start = Array.IndexOf(face.Sides, first);
            for (var i = 0; i < face.Sides.Length; i++)
                if (edges.TryGetValue(face.Sides[(start + i) % face.Sides.Length], out var edge))
                    foreach (var end in Along(edge))
                        yield return end;
        }

        IEnumerable<Vector3> Along(StreetNet.Edge edge) =>
            ((Vector2[])[edge.From, edge.To]).Select(end => On(end + edge.Toward * (net.Streets[edge.Street].Kind.SidewalkWidth * 0.5f)));

        static Vector3 On(Vector2 position) => CityLand.On(position, StreetBuilder.CurbHeight);
    }
}
