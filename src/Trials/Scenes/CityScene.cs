using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// The open city from its best viewpoints, in full detail around the camera. Space shows the next view, 1 to 4 change the time of day, and
/// holding the mouse button shows the coordinates of the ground under the pointer.
/// </summary>
static class CityScene
{
    public static readonly SceneDefinition Definition = new("city", Build);

    /// <summary>Viewpoints and their targets: positions on the map and heights above the streets, in meters.</summary>
    static (Vector2 From, float Up, Vector2 To, float ToUp)[] Views =>
        [
            // Two views of each district, from street level.
            (CityMap.Corner(7.5f, 1.1f), 1.8f, CityMap.Corner(7.5f, 2f), 4f),
            (CitySite.Church.At(8f, -68f), 2f, CitySite.Church.At(0f, 0f), 14f),
            (CityMap.Corner(9.02f, 4.6f), 1.8f, CityMap.Corner(9f, 7f), 12f),
            (CitySite.Bank.At(6f, -67f), 1.8f, CitySite.Bank.At(-3f, 0f), 9f),
            (CityMap.Corner(4.02f, 0.1f), 1.8f, CityMap.Corner(4f, 2f), 5f),
            (CitySite.Port.At(-120f, -62f), 3f, CitySite.Port.At(60f, -20f), 8f),
            (CityMap.Corner(14.02f, 9.2f), 1.8f, CityMap.Corner(14f, 12f), 5f),
            (CitySite.Lookout.At(3f, -84f), 2f, CitySite.Lookout.At(0f, 0f), 9f),
            (CityMap.Corner(3.02f, 10.2f), 1.8f, CityMap.Corner(3f, 12f), 8f),
            (CitySite.Gasworks.At(-130f, -60f), 3f, CitySite.Gasworks.At(0f, 10f), 12f),
            (CityMap.Corner(12.3f, 0.02f), 1.8f, CityMap.Corner(16f, 0f), 6f),
            (CitySite.BigWheel.At(-50f, -74f), 3f, CitySite.BigWheel.At(0f, 0f), 14f),
            (CityMap.Corner(0.4f, 6.02f), 1.8f, CityMap.Corner(4f, 6f), 6f),
            (CityMap.Corner(4.02f, 4.3f), 1.8f, CityMap.Corner(4f, 7f), 6f),
            // Shortcuts, then other sights.
            .. QuaySteps.All.Select(static quay =>
                (quay.Line.From - 8f * Vector2.Normalize(quay.Line.To - quay.Line.From), 2.6f, quay.Line.To, -1f)
            ),
            (Underpass.Line.From, 2f, Underpass.Line.To, -2f),
            (Vector2.Lerp(Underpass.Line.From, Underpass.Line.To, 0.36f), -2.2f, Underpass.Line.To, -2f),
            .. CityPlan.Get().ShortCuts.Take(24).Where(static (_, i) => i % 8 == 0).Select(static way => (way.From, 1.8f, way.To, 2f)),
            (new(-1413f, 440f), 2f, CityMap.Corner(0f, 11.6f) - new Vector2(48f, 0f), 6f),
            (CityMap.Corner(0f, 11f) - new Vector2(96f, 0f), 30f, CityMap.Corner(0f, 12f) - new Vector2(48f, 0f), 0f),
            (HillRoad.Points[9] - new Vector2(30f, 40f), 34f, HillRoad.Points[9], 0f),
            (CityMap.Corner(9f, 0.2f), 150f, CityMap.Corner(9f, 6f), 0f),
            (CityMap.Corner(8.4f, 2.02f), 1.8f, CityMap.Corner(9.5f, 1.98f), 6f),
            (CityMap.Corner(11.4f, 6f), 1.8f, CityMap.Corner(9f, 6f), 10f),
            (CityMap.Corner(0.6f, 1.02f), 1.8f, CityMap.Corner(3f, 1f), 5f),
            (CityMap.Corner(0.3f, 12.02f), 1.8f, CityMap.Corner(3f, 12f), 8f),
            (CityMap.Corner(14.02f, 2.8f), 1.8f, CityMap.Corner(14f, 0f), 4f),
            (CityMap.Corner(6f, 3.6f), 2.2f, CityMap.Corner(6.9f, 5f), 3f),
            (CityMap.Corner(6.5f, -0.6f), 14f, CityMap.Corner(7f, 4f), 10f),
            (new(300f, -1114f), 3f, new(-200f, -1108f), 4f),
            .. CityStreets.BridgeRows.Select(static row => (CityMap.Corner(6f, row - 0.3f), 2.4f, CityMap.Corner(6.9f, row + 0.1f), 6f)),
            (CityMap.Corner(6f, 3.1f), 3f, CityMap.Corner(6.5f, 4.6f), 14f),
            (CityMap.Corner(6.06f, 4.95f), 15f, CityMap.Corner(6.7f, 5.4f), 19f),
            (CitySite.Market.At(-5f, -58f), 2f, CitySite.Market.At(0f, 0f), 3f),
            (CitySite.Bank.At(-24f, -62f), 2f, CitySite.Bank.At(0f, 0f), 5f),
            (CitySite.PoliceOffice.At(22f, -60f), 2f, CitySite.PoliceOffice.At(0f, 0f), 3f),
            (CitySite.Park.At(-100f, -60f), 3f, CitySite.Park.At(0f, 0f), 3f),
            (CitySite.TruckYard.At(-190f, -20f), 2.5f, CitySite.TruckYard.At(0f, -10f), 2f),
            (HillRoad.Points[12], 3f, HillRoad.Points[4], 2f),
            (CitySite.ParkingGarage.At(-60f, -60f), 3f, CitySite.ParkingGarage.At(0f, 0f), 5f),
            (CityMap.Corner(14.7f, 0.05f), 4f, CityMap.Corner(15.05f, -1f), 3f),
            .. CityJump.All.Select(static jump => (jump.At(-40f) + StreetNet.LeftOf(jump.Direction) * 7f, 3f, jump.At(20f), 1f)),
            (CitySite.PoliceOffice.At(4f, -12f), 1.75f, CitySite.PoliceOffice.At(0f, 3f), 1.4f),
            (CitySite.PoliceOffice.At(0.5f, 1.2f), 1.75f, CitySite.PoliceOffice.At(-16f, 10f), 1.2f),
            (CitySite.Bank.At(12f, -12.6f), 1.75f, CitySite.Bank.At(-4f, 4f), 1.6f),
            (CitySite.Bank.At(-14f, 2f), 1.75f, CitySite.Bank.At(16f, -4f), 2f),
        ];

    static void Build()
    {
        var root = new SceneObject("City").Transform;
        CityGround.Scenery.Build(root);
        var sun = SceneObject.Instantiate(OpenWorldTemplate.Make()).GetComponent<GP_Environment>()!.highDeviceLight;
        sun.SceneObject.AddComponent<HourKeys>(h =>
        {
            h.Sun = sun;
            h.Haze = CityHours.Haze;
            h.Hours = [CityHours.Morning, .. TimeOfDay.All.Skip(1)];
        });
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far) = (60f, 4000f));
        camera.AddComponent<PhotoCamera>(static c =>
            c.Places = [.. Views.Select(static view => (CityLand.On(view.From, view.Up), CityLand.On(view.To, view.ToUp), 60f))]
        );
        GroundReadout.Add(camera.GetComponent<Camera>()!, static place =>
        {
            var (column, row) = CityMap.CornerAt(new(place.X, place.Z));
            return $"corner {column:0.00}, {row:0.00}";
        });
        new SceneObject("Cells").AddComponent<CellsAround>(c => c.Eye = camera.Transform);
        var world = Game.Current.Drawing.World;
        Game.Current.NamedValues.Offer("draws", camera, () => world.ViewOf(0).Solid.Length);
    }

    /// <summary>
    /// Makes levels of detail and billboards follow this scene's camera. Normally they follow the player's camera, which this scene doesn't
    /// have.
    /// </summary>
    sealed class CellsAround : Component
    {
        [Authored]
        public Transform Eye = null!;

        protected override void OnFrame()
        {
            foreach (var cell in SceneObject.FindAll<DistanceLODWithProbes>())
                cell.cam = Eye;
            foreach (var sign in SceneObject.FindAll<BillboardYOnly>())
                sign.cam = Eye.GetComponent<Camera>();
        }
    }
}
