namespace ZarnKit;

/// <summary>Shows a photograph on the object's image as soon as it's loaded. Without a photograph, the image stays transparent.</summary>
public sealed class PhotoView : Component
{
    const string Folder = "Photographs/";
    const float FadeSeconds = 0.15f;

    string photo = "";

    /// <summary>File name without the extension.</summary>
    public string Photo
    {
        get => photo;
        set
        {
            if (photo == value)
                return;
            photo = value;
            if (IsActiveAndEnabled)
                Load();
        }
    }

    protected override void OnEnabled() => Load();

    public static bool Exists(string photo) => Game.Current.Assets.Exists(Folder + photo);

    /// <summary>Preloads a photograph for a window that may open soon.</summary>
    public static void Prepare(string photo) => _ = Find(photo);

    static Task<Texture?>? Find(string photo) => Exists(photo) ? Game.Current.Assets.Load<Photograph>(Folder + photo)?.Picture : null;

    async void Load()
    {
        var image = GetComponent<Image>()!;
        var wanted = photo;
        var found = Find(wanted);
        if (found is { IsCompletedSuccessfully: true })
        {
            Show(found.GetAwaiter().GetResult());
            return;
        }
        Show(null);
        if (found is null)
        {
            if (wanted != "")
                Log.Warning($"There is no photograph \"{wanted}\": tools/photographs takes it.");
            return;
        }
        var picture = await found;
        if (IsDestroyed || wanted != photo)
            return;
        Show(picture);
        if (picture is not null)
            Tween.Value(0f, opacity => image.Color = Color.White with { A = opacity }, 1f, FadeSeconds).Unscaled().For(this);

        void Show(Texture? texture)
        {
            image.Texture = texture;
            image.Color = texture is null ? Color.Clear : Color.White;
        }
    }
}
