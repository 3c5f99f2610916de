using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Takes pictures of the real cars, parts and clothes for the cards of the shops, one after the other and beside the hall. A
/// picture stays until the game starts anew.
/// </summary>
public sealed class ItemPhotographs : Component
{
    const float FieldOfView = 13.5f;
    /// <summary>A figure's clothes need a moment to lie on it.</summary>
    const int FramesToSettle = 3;
    /// <summary>Far from any hall, with the camera's back to it.</summary>
    static readonly Vector3 Studio = new(260f, 0f, 0f);

    static readonly Dictionary<string, RenderTexture> taken = [];
    static ItemPhotographs? instance;

    [Authored] public Camera Lens = null!;

    [Runtime] readonly List<(string Item, Image Image)> wanted = [];
    [Runtime] bool isWorking;

    /// <summary>Puts the thing's picture on the image, as soon as it is there.</summary>
    /// <returns>False for things without a model: they have none.</returns>
    public static bool Show(string itemId, Image image)
    {
        if (PhotoSubject.Of(itemId) is null) return false;
        // Nobody sees it without a window.
        if (Game.Current.Window is not null && !TryShow(itemId, image)) Ready().Add(itemId, image);
        return true;
    }

    static bool TryShow(string itemId, Image image)
    {
        if (!taken.TryGetValue(itemId, out var picture) || !picture) return false;
        (image.Texture, image.Color) = (picture, Color.White);
        return true;
    }

    static ItemPhotographs Ready()
    {
        if (instance) return instance!;
        var holder = new SceneObject("Photographer");
        var lens = holder.AddComponent<Camera>(c =>
        {
            (c.FieldOfView, c.Near, c.Far) = (FieldOfView, 0.3f, 30f);
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Color.Clear);
            c.Enabled = false;
        });
        return instance = holder.AddComponent<ItemPhotographs>(p => p.Lens = lens);
    }

    void Add(string itemId, Image image)
    {
        wanted.Add((itemId, image));
        if (!isWorking) Work();
    }

    async void Work()
    {
        isWorking = true;
        while (wanted.Count > 0)
        {
            // Cards of a page that the player has left needn't wait for a picture.
            wanted.RemoveAll(static one => !one.Image);
            if (wanted.Count == 0) break;
            var (item, image) = wanted[0];
            wanted.RemoveAt(0);
            if (TryShow(item, image)) continue;
            var subject = PhotoSubject.Of(item)!;
            await subject.Prepare();
            if (IsDestroyed) return;
            await Delay.NextFrame(this);
            await Take(item, subject);
            if (image) TryShow(item, image);
        }
        isWorking = false;
    }

    async Task Take(string item, PhotoSubject subject)
    {
        if (subject.Place(Studio) is not { } thing) return;
        for (var i = 0; i < FramesToSettle; i++) await Delay.NextFrame(this);
        var picture = new RenderTexture(subject.Size.Width, subject.Size.Height);
        Aim(thing, subject);
        (Lens.Target, Lens.Enabled) = (picture, true);
        await Delay.NextFrame(this);
        Lens.Enabled = false;
        Destroy(thing);
        taken[item] = picture;
    }

    void Aim(SceneObject thing, PhotoSubject subject)
    {
        var halfAngle = FieldOfView * MathF.PI / 360f;
        Vector3 middle;
        float distance;
        if (subject.View is { } view)
        {
            middle = Studio with { Y = view.Middle };
            distance = view.Half / MathF.Tan(halfAngle);
        }
        else
        {
            var box = BoundsOf(thing);
            middle = box.Centre;
            distance = box.Size.Length() * 0.5f / MathF.Tan(halfAngle);
        }
        var way = Vector3.Normalize(subject.From);
        Lens.Transform.SetPositionAndRotation(middle + way * distance, Rotations.Look(-way));
        Lens.Near = distance * 0.4f;
    }

    static Bounds BoundsOf(SceneObject thing)
    {
        var renderers = thing.GetComponentsInChildren<MeshRenderer>();
        if (renderers.Length == 0) return new(thing.Transform.Position, Vector3.One);
        var all = renderers[0].Bounds;
        foreach (var one in renderers) all.Encapsulate(one.Bounds);
        return all;
    }
}
