using System.Numerics;

namespace EngineTests;

public class CopyTests
{
    sealed class Wheel : Component
    {
        public Car? Car;
        public float Radius { get; set; } = 0.3f;
    }

    sealed record Tuning(float Power, List<string> Notes)
    {
        public Wheel? Driven { get; set; }
    }

    sealed class Car : Component
    {
        public Wheel[] Wheels = [];
        public List<Wheel?> Spares = [];
        public Dictionary<string, Tuning> Tunings = [];
        public (Wheel? Wheel, int Count) Pair;
        public SceneObject? Garage;
        public Material? Paint;
        public Func<float, float> Curve = Easings.Linear;
        public Signal Hit = new();

        [Runtime]
        public int Laps { get; set; } = -1;

        [Runtime]
        public int Clicks;
        public event Action? Sold;
        public bool AllStoodWhenCreated;

        public void Count() => Clicks++;

        public void Sell() => Sold?.Invoke();

        protected override void OnCreated() =>
            AllStoodWhenCreated = Wheels.Length == 2 && Wheels.All(w => w.Car == this && w.IsActiveAndEnabled);
    }

    [Fact]
    public void References_inside_follow_the_copy_and_those_outside_stay()
    {
        using var test = new TestGame();
        var garage = new SceneObject("Garage");
        var paint = new Material("Red");
        var soldOriginals = 0;
        var template = test.Game.Scenes.MakeTemplate("Car", root =>
        {
            var wheels = new[] { "Left", "Right" }
                .Select(name => new SceneObject(name, root.Transform).AddComponent<Wheel>(w => w.Radius = 0.4f))
                .ToArray();
            root.AddComponent<Car>(car =>
            {
                car.Wheels = wheels;
                car.Spares = [wheels[1], null];
                var tuning = new Tuning(100f, ["quick"]) { Driven = wheels[0] };
                car.Tunings = new() { ["street"] = tuning, ["also"] = tuning };
                car.Pair = (wheels[1], 4);
                car.Garage = garage;
                car.Paint = paint;
                car.Laps = 7;
                car.Curve = Easings.OutQuad;
                car.Hit.Wire(car, nameof(Car.Count));
                car.Hit.AddListener(() => soldOriginals++);
                car.Sold += () => soldOriginals++;
                foreach (var wheel in wheels)
                    wheel.Car = car;
            });
        });

        var original = template.GetComponent<Car>()!;
        var copy = SceneObject.Instantiate(original, new Vector3(1, 2, 3), Rotations.FromEuler(0, 90, 0));

        Assert.Equal("Car(Clone)", copy.Name);
        Assert.Equal(new Vector3(1, 2, 3), copy.Transform.Position);
        Assert.True(copy.AllStoodWhenCreated);
        Assert.False(original.AllStoodWhenCreated);
        var left = copy.Transform.Find("Left")!.GetComponent<Wheel>()!;
        var right = copy.Transform.Find("Right")!.GetComponent<Wheel>()!;
        Assert.Equal([left, right], copy.Wheels);
        Assert.Equal([right, null], copy.Spares);
        Assert.Equal((right, 4), copy.Pair);
        Assert.Equal(0.4f, left.Radius);
        Assert.Same(left, copy.Tunings["street"].Driven);
        Assert.Same(copy.Tunings["street"], copy.Tunings["also"]);
        Assert.Same(garage, copy.Garage);
        Assert.Same(paint, copy.Paint);
        Assert.Equal(-1, copy.Laps);
        Assert.Equal(1f, copy.Curve(1f));
        Assert.Equal(0.75f, copy.Curve(0.5f));

        copy.Tunings["street"].Notes.Add("changed");
        Assert.Equal(["quick"], original.Tunings["street"].Notes);
        copy.Hit.Invoke();
        copy.Sell();
        Assert.Equal((1, 0, 0), (copy.Clicks, original.Clicks, soldOriginals));
    }

    [Fact]
    public void Copies_keep_their_local_pose_under_a_parent_and_templates_are_never_found()
    {
        using var test = new TestGame();
        var template = test.Game.Scenes.MakeTemplate("Lamp", lamp =>
        {
            lamp.Transform.LocalPosition = Vector3.UnitX;
            lamp.AddComponent<Light>();
        });
        Assert.Null(SceneObject.Find("Lamp"));
        Assert.Empty(SceneObject.FindAll<Light>(includeInactive: true));

        var post = new SceneObject("Post") { Transform = { Position = new(0, 5, 0) } };
        var lamp = SceneObject.Instantiate(template, post.Transform);
        Assert.Equal(new Vector3(1, 5, 0), lamp.Transform.Position);
        Assert.Same(lamp, SceneObject.FindFirst<Light>()!.SceneObject);

        var request = SceneObject.InstantiateAsync(template, new Vector3(9, 0, 0), Quaternion.Identity);
        Assert.False(request.IsDone);
        test.Frames(2);
        Assert.Equal(9f, request.Result!.Transform.Position.X);

        EngineObject.Destroy(template);
        Assert.Throws<ArgumentException>(() => SceneObject.Instantiate(template));
    }
}
