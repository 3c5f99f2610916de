using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// One scene for each place, named after it. V switches between the views: the grid, the best bend, a view from 60 m up, the whole place,
/// and a flight along the road. N jumps ahead during the flight, P changes the graphics quality, and a click on the ground shows its
/// coordinates.
/// </summary>
static class PlaceScenes
{
    public static IEnumerable<SceneDefinition> All =>
        AllPlaces.List.Select(place => new SceneDefinition(NameOf(place), () => Build(place)));

    static string NameOf(Place place) => "place-" + place.Name.ToLowerInvariant().Replace(' ', '-');

    static void Build(Place place)
    {
        place.Build(new SceneObject(place.Name).Transform);
        var sun = new SceneObject("Sun").AddComponent<Light>();
        TimeOfDay.Noon.Apply(sun);
        place.Haze?.Apply();
        sun.SceneObject.AddComponent<HourKeys>(h => (h.Sun, h.Haze) = (sun, place.Haze));
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far) = (60f, 2500f));
        GroundReadout.Add(camera.GetComponent<Camera>()!);
        camera.AddComponent<PlaceViews>(v => v.Place = place).SceneObject.AddComponent<QualityKey>();
    }

    sealed class PlaceViews : Component
    {
        [Authored]
        public Place Place = null!;

        [Runtime]
        int view;

        [Runtime]
        float flight;

        protected override void OnStart()
        {
            Look();
            var world = Game.Current.Drawing.World;
            Game.Current.NamedValues.Offer("triangles", this, () => world.TriangleCount);
            Game.Current.NamedValues.Offer("draws", this, () => world.ViewOf(0).Solid.Length);
        }

        protected override void OnFrame()
        {
            if (Game.Current.Input[Key.V].WentDown)
            {
                view = (view + 1) % 5;
                Look();
            }
            if (view != 4 || Place.RoundLine is not { } line)
                return;
            if (Game.Current.Input[Key.N].WentDown)
                flight += 160f;
            flight = (flight + 25f * Time.Delta) % line.Length;
            See(line.AtDistance(flight), 2.4f, line.AtDistance((flight + 25f) % line.Length).Position);
        }

        void Look()
        {
            if (Place.RoundLine is not { } line)
            {
                var distance =
                    view switch
                    {
                        0 => 0.1f,
                        1 => 0.2f,
                        2 => 0.35f,
                        _ => 0.8f,
                    } * Place.Area.Size.Z;
                Transform.Position = Place.Area.Center + new Vector3(0.3f * distance, 2f + 0.4f * distance, -distance);
                Transform.LookAt(Place.Area.Center);
                return;
            }
            if (view == 3)
            {
                Transform.Position = Place.Area.Center + new Vector3(0f, 620f, -420f);
                Transform.LookAt(Place.Area.Center + new Vector3(0f, 0f, -40f));
                return;
            }
            var at = line.AtDistance((view is 1 or 2 ? Place.PhotoAt : Place.StartLineAt - 32f + line.Length) % line.Length);
            if (view == 2)
                See(at, 60f, Place.Area.Center);
            else
                See(at, 1.8f, line.AtDistance((at.Distance + 40f) % line.Length).Position + Vector3.UnitY);
        }

        void See(in RoadSample at, float up, Vector3 target)
        {
            Transform.Position = at.Position + Vector3.UnitY * up;
            Transform.LookAt(target);
        }
    }
}
