using System.Numerics;

namespace ZarnTrials;

/// <summary>The old town with its walkable ground in green and a path across it. N finds another path.</summary>
static class PathsScene
{
    const float Around = 90f;

    public static readonly SceneDefinition Definition = new("paths", Build);

    static void Build()
    {
        var place = AllPlaces.List.First(p => p.Name == "Old town");
        place.Build(new SceneObject(place.Name).Transform);
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far) = (60f, 1500f));
        var middle = place.RoundLine!.AtDistance(place.PhotoAt).Position;
        camera.Transform.Position = middle + new Vector3(0f, 55f, -45f);
        camera.Transform.LookAt(middle);
        var surface = new SceneObject("Walkable") { Transform = { Position = middle } };
        surface.AddComponent<NavigationSurface>(s => s.Size = new(2f * Around, 80f, 2f * Around));
        surface.AddComponent<WalkableView>();
        surface.AddComponent<LineRenderer>(l =>
        {
            l.StartWidth = 0.3f;
            l.EndWidth = 0.3f;
            l.StartColor = Color.Red;
            l.EndColor = Color.Yellow;
        });
    }

    /// <summary>Shows the navigation surface once it's ready, and a path across it.</summary>
    sealed class WalkableView : Component
    {
        const float Lift = 0.15f;

        [Runtime]
        readonly NavigationPath path = new();

        [Runtime]
        bool isShown;

        protected override void OnFrame()
        {
            if (!isShown && GetComponent<NavigationSurface>() is { IsReady: true })
            {
                Show();
                isShown = true;
                FindPath();
            }
            if (isShown && Game.Current.Input[Key.N].WentDown)
                FindPath();
        }

        void FindPath()
        {
            var line = GetComponent<LineRenderer>()!;
            line.Points.Clear();
            for (var tries = 0; tries < 200 && !(path.IsComplete && path.Length > Around); tries++)
                if (Navigation.FindNearest(Somewhere(), 10f, out var from) && Navigation.FindNearest(Somewhere(), 10f, out var to))
                    Navigation.FindPath(from, to, path);
            foreach (var corner in path.Corners)
                line.Points.Add(corner + Vector3.UnitY * 3f * Lift);
            path.Clear();
        }

        Vector3 Somewhere() =>
            Transform.Position + new Vector3(Game.Random.NextSingle() - 0.5f, 0f, Game.Random.NextSingle() - 0.5f) * 2f * Around;

        void Show()
        {
            List<Vector3> corners = [];
            List<Color> colors = [];
            List<int> triangles = [];
            foreach (var (a, b, c, d) in Navigation.Patches)
            {
                var first = corners.Count;
                foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c, d])
                    corners.Add(corner + Vector3.UnitY * Lift);
                var shade = 0.35f + 0.5f * Game.Random.NextSingle();
                for (var i = 0; i < 4; i++)
                    colors.Add(new(0.1f, shade, 0.25f, 1f));
                triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            }
            var mesh = new Mesh
            {
                Vertices = [.. corners],
                Colors = [.. colors],
                Submeshes =
                [
                    [.. triangles],
                ],
            };
            mesh.RecalculateNormals();
            mesh.Changed();
            new SceneObject("Patches").AddComponent<MeshRenderer>(r => (r.Mesh, r.Materials) = (mesh, [new Material("Walkable")]));
        }
    }
}
