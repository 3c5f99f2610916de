using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Takes pictures of the actual cars, parts and clothes for the cards of the shops, one at a time and out of sight. Pictures are cached.
/// </summary>
public sealed class ItemPhotos : Component
{
    const float FieldOfView = 13.5f;

    /// <summary>Frames to wait until parts and clothes are in position.</summary>
    const int FramesToSettle = 3;

    /// <summary>
    /// Position where the pictures are taken: far from the garage and the showroom, with the camera facing away from them.
    /// </summary>
    static readonly Vector3 Studio = new(260f, 0f, 0f);

    static readonly Dictionary<string, RenderTexture> taken = [];
    static ItemPhotos? instance;

    [Authored]
    public Camera Lens = null!;

    /// <summary>Images that wait for a picture. A new request for an image replaces its previous one.</summary>
    [Runtime]
    readonly List<(Image Image, PhotoSubject Subject)> wanted = [];

    [Runtime]
    bool isWorking;

    /// <summary>Shows a picture of the item on the image, as soon as it's ready. Until then, the image is invisible.</summary>
    /// <param name="looks">The paints and parts of a car. Without any, the car is shown as it's sold.</param>
    /// <returns>False for items without a model, which have no picture.</returns>
    public static bool Show(string itemId, Image image, IReadOnlyCollection<string>? looks = null)
    {
        if (instance)
            instance!.wanted.RemoveAll(one => ReferenceEquals(one.Image, image));
        if (PhotoSubject.Of(itemId, looks ?? []) is not { } subject)
            return false;
        // Without a window, nobody sees the picture.
        if (Game.Current.Window is not null && !TryShow(subject, image))
            GetInstance().Add(subject, image);
        return true;
    }

    static bool TryShow(PhotoSubject subject, Image image)
    {
        if (!taken.TryGetValue(subject.Key, out var picture) || !picture)
            return false;
        image.Texture = picture;
        image.Color = Color.White;
        return true;
    }

    static ItemPhotos GetInstance()
    {
        if (instance)
            return instance!;
        var holder = new SceneObject("Photographer");
        var lens = holder.AddComponent<Camera>(c =>
        {
            c.FieldOfView = FieldOfView;
            c.Far = 30f;
            c.Background = CameraBackground.Color;
            c.BackgroundColor = Color.Clear;
            c.Enabled = false;
        });
        return instance = holder.AddComponent<ItemPhotos>(p => p.Lens = lens);
    }

    void Add(PhotoSubject subject, Image image)
    {
        wanted.Add((image, subject));
        image.Color = Color.Clear;
        if (!isWorking)
            TakeAll();
    }

    async void TakeAll()
    {
        isWorking = true;
        while (wanted.Count > 0)
        {
            var subject = wanted[0].Subject;
            // If the page has been closed, its image no longer needs the picture.
            if (wanted[0].Image && !TryShow(subject, wanted[0].Image))
            {
                await subject.Prepare();
                if (IsDestroyed)
                    return;
                await Delay.NextFrame(this);
                await Take(subject);
            }
            foreach (var (image, _) in wanted.FindAll(one => one.Subject.Key == subject.Key))
                if (image)
                    TryShow(subject, image);
            wanted.RemoveAll(one => one.Subject.Key == subject.Key);
        }
        isWorking = false;
    }

    async Task Take(PhotoSubject subject)
    {
        if (subject.Place(Studio) is not { } item)
            return;
        for (var i = 0; i < FramesToSettle; i++)
            await Delay.NextFrame(this);
        var view = subject.Aim(item);
        var direction = Vector3.Normalize(view.From);
        var distance = view.HalfHeight / MathF.Tan(FieldOfView * MathF.PI / 360f);
        Lens.Transform.SetPositionAndRotation(Studio + view.Middle + direction * distance, Rotations.Look(-direction));
        Lens.Near = distance * 0.3f;
        var picture = new RenderTexture(subject.Size.Width, subject.Size.Height);
        Lens.Target = picture;
        Lens.Enabled = true;
        while (!Game.Current.DrawsPictures)
            await Delay.NextFrame(this); // A script may have turned off drawing except for its own screenshots.
        await Delay.NextFrame(this);
        Lens.Enabled = false;
        Destroy(item);
        taken[subject.Key] = picture;
    }
}
