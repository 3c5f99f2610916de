using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Takes pictures of the real cars for the cards of the shops, one after the other and beside the hall. A picture stays
/// until the game starts anew.
/// </summary>
public sealed class CarPhotographs : Component
{
    const int Width = 432, Height = 216;
    const float FieldOfView = 13.5f, Distance = 13f;
    /// <summary>Far from any hall, with the camera's back to it.</summary>
    static readonly Vector3 Studio = new(260f, 0f, 0f);

    static readonly Dictionary<string, RenderTexture> taken = [];
    static CarPhotographs? instance;

    [Authored] public Camera Lens = null!;

    [Runtime] readonly Queue<(string Car, Image Image)> wanted = [];
    [Runtime] bool isWorking;

    /// <summary>Puts the car's picture on the image, as soon as it is there.</summary>
    public static void Show(string carId, Image image)
    {
        if (Game.Current.Window is null) return; // Nobody sees it.
        if (!TryShow(carId, image)) Ready().Add(carId, image);
    }

    static bool TryShow(string carId, Image image)
    {
        if (!taken.TryGetValue(carId, out var picture) || !picture) return false;
        (image.Texture, image.Color) = (picture, Color.White);
        return true;
    }

    static CarPhotographs Ready()
    {
        if (instance) return instance!;
        var holder = new SceneObject("Photographer");
        holder.Transform.SetPositionAndRotation(Studio + new Vector3(-Distance, 2.1f, 0f), Rotations.Look(new(Distance, -1.45f, 0f)));
        var lens = holder.AddComponent<Camera>(c =>
        {
            (c.FieldOfView, c.Near, c.Far) = (FieldOfView, 5f, 30f);
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Color.Clear);
            c.Enabled = false;
        });
        return instance = holder.AddComponent<CarPhotographs>(p => p.Lens = lens);
    }

    void Add(string carId, Image image)
    {
        wanted.Enqueue((carId, image));
        if (!isWorking) Work();
    }

    async void Work()
    {
        isWorking = true;
        while (wanted.TryDequeue(out var next))
        {
            if (!next.Image || TryShow(next.Car, next.Image)) continue;
            await CarModels.Prepare(next.Car);
            if (IsDestroyed) return;
            await Delay.NextFrame(this);
            if (CarTemplates.OnShow(next.Car) is not { } template) continue;
            await Take(next.Car, template);
            if (next.Image) TryShow(next.Car, next.Image);
        }
        isWorking = false;
    }

    async Task Take(string carId, CarProperties template)
    {
        // Seen from the front and a little from the side.
        var car = SceneObject.Instantiate(template, Studio, Rotations.FromEuler(0f, -125f, 0f));
        var picture = new RenderTexture(Width, Height);
        (Lens.Target, Lens.Enabled) = (picture, true);
        await Delay.NextFrame(this);
        Lens.Enabled = false;
        Destroy(car.SceneObject);
        taken[carId] = picture;
    }
}
