namespace ZarnStudios;

/// <summary>An invisible corner of the garage page. Pressing it several times shows the frame rate.</summary>
public sealed class FPSButton : Component, IClickable
{
    const int Presses = 6;
    const float Size = 44f;

    [Runtime]
    int fpsClickCount;

    public void OnClicked(Pointer pointer)
    {
        if (++fpsClickCount == Presses)
            FPSCounterPro.Add();
    }

    public static void Add(Component garagePage) =>
        Kit.Fill(garagePage, "Corner", Color.Clear).Sized(Size, Size).At(0f, 0f).SceneObject.AddComponent<FPSButton>();
}
