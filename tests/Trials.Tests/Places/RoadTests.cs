using System.Numerics;

namespace TrialsTests;

/// <summary>The scene that shows everything the road kit can build, side by side.</summary>
public class RoadTests
{
    [Fact]
    public void Roads_terrain_and_scenery_have_no_holes_flipped_triangles_or_floating_objects()
    {
        using var game = new SceneGame("road");
        var line = Camera.Main!.SceneObject.GetComponent<RoadFlight>()!.Line;
        var faults = new List<string>();
        CheckMeshes(faults);
        CheckGround(line, faults);
        CheckFeet(faults);
        Assert.True(faults.Count == 0, $"{faults.Count} faults:\n{string.Join('\n', faults.Take(30))}");
    }

    /// <summary>Open land may have steps, but a road may not, and nothing may cover it.</summary>
    [Fact]
    public void Every_circuit_can_be_driven_across_its_whole_width()
    {
        var faults = new List<string>();
        foreach (var place in AllPlaces.List)
        {
            if (place.RoundLine is not { } line)
                continue;
            using var game = new SceneGame("place-" + place.Name.ToLowerInvariant().Replace(' ', '-'));
            var found = new List<string>();
            CheckMeshes(found);
            CheckGround(line, found, maxBeside: 0f);
            faults.AddRange(found.Take(12).Select(fault => $"{place.Name}: {fault}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData("Raceway", "place-raceway")]
    [InlineData("Old town", "place-old-town")]
    public void Barriers_protect_the_spectators(string name, string scene)
    {
        var line = AllPlaces.List.First(place => place.Name == name).RoundLine!;
        using var game = new SceneGame(scene);
        var hood = 0.6f * Vector3.UnitY;
        var crowd = SceneObject
            .FindAll<MeshRenderer>()
            .Where(static r => r.SceneObject.Name == "Crowd")
            .Select(static r => r.Transform.Position)
            .ToList();
        Assert.NotEmpty(crowd);
        Assert.All(crowd, people =>
        {
            var road = line.Samples.ToArray().MinBy(sample => Vector3.DistanceSquared(sample.Position, people)).Position;
            var isStopped = Physics.SphereCast(road + hood, 0.3f, people - road, out _, Vector3.Distance(road, people));
            Assert.True(isStopped, $"Nothing stands before {people}.");
        });
    }

    static void CheckMeshes(List<string> faults)
    {
        // The normals of leaves follow their crown, whichever way the leaves face.
        foreach (
            var mesh in Shown().Where(r => r.SharedMaterials.All(m => m!.Name is not ("Plant" or "Crowd"))).Select(r => r.Mesh!).Distinct()
        )
            if (MeshCheck.FindFault(mesh) is { } fault)
                faults.Add(fault);
    }

    /// <summary>
    /// Checks that a wheel would stand on the right kind of ground, without a step, anywhere on the road and up to 30 m beside it.
    /// </summary>
    static void CheckGround(RoadLine line, List<string> faults, float maxBeside = 30f)
    {
        const float step = 0.5f;
        const float maxStep = 0.75f;
        foreach (var sample in line.Samples)
        {
            var reach = sample.Width / 2f + (sample.Design.Cover == RoadCover.None ? maxBeside : 0f);
            var before = float.NaN;
            for (var beside = -reach; beside <= reach; beside += step)
            {
                // Slightly off the seams between meshes, as a wheel would be.
                var from = sample.At(beside) + sample.Forward * 0.37f + Vector3.UnitY * 4f;
                var isOnRoad = MathF.Abs(beside) < sample.Width / 2f - 0.1f;
                var isFound = Physics.Raycast(from, -Vector3.UnitY, out var hit, 60f, 1 << Layers.Ground);
                // Walls and rails may have any height.
                if (isFound && !isOnRoad && hit.Collider.SceneObject.Name == nameof(Ground.Default))
                {
                    before = float.NaN;
                    continue;
                }
                if (!isFound)
                    faults.Add($"A hole at {sample.Distance:F0} m, {beside:F1} m beside the middle.");
                else if (
                    isOnRoad
                    && (
                        hit.Collider.SceneObject.Name != sample.Design.Surface.ToString()
                        || MathF.Abs(hit.Point.Y - sample.At(beside).Y) > 0.12f
                    )
                )
                    faults.Add(
                        $"{hit.Collider.SceneObject.Name} covers the road by {hit.Point.Y - sample.At(beside).Y:F2} m at {sample.Distance:F0} m, {beside:F1} m beside the middle."
                    );
                else if (MathF.Abs(hit.Point.Y - before) > maxStep)
                    faults.Add($"A step of {hit.Point.Y - before:F1} m at {sample.Distance:F0} m, {beside:F1} m beside the middle.");
                before = hit.Point.Y;
            }
        }
    }

    /// <summary>Checks that objects stand on the ground with their whole base.</summary>
    static void CheckFeet(List<string> faults)
    {
        foreach (var solid in SceneObject.FindAll<BoxCollider>())
        {
            if (solid.SceneObject.GetComponent<MeshRenderer>() is not { Mesh: { } mesh } || solid.Transform.Root.SceneObject.Name == "Grid")
                continue;
            foreach (var (x, z) in ((float, float)[])[(-0.45f, -0.45f), (-0.45f, 0.45f), (0.45f, -0.45f), (0.45f, 0.45f)])
            {
                var foot = solid.Transform.TransformPoint(
                    new(solid.Center.X + solid.Size.X * x, mesh.Bounds.Min.Y, solid.Center.Z + solid.Size.Z * z)
                );
                if (
                    !Physics.Raycast(foot + Vector3.UnitY * 3f, -Vector3.UnitY, out var hit, 30f, 1 << Layers.Ground)
                    || foot.Y > hit.Point.Y + 0.06f
                )
                    faults.Add($"{solid.SceneObject.Name} floats at {foot}, {foot.Y - hit.Point.Y:F2} m.");
            }
        }
    }

    static IEnumerable<MeshRenderer> Shown() => SceneObject.FindAll<MeshRenderer>();
}
