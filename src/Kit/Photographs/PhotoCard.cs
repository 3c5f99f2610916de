using System.Numerics;

namespace ZarnKit;

/// <summary>
/// A large photo card for choosing a mode, race, or parking stage. The selected card grows a little and gets an orange edge.
/// </summary>
public sealed class PhotoCard : Component
{
    const float SelectedScale = 1.035f;
    const float PressedScale = 0.98f;
    const float GrowSeconds = 0.12f;

    [Authored]
    public Button Button = null!;

    [Authored]
    public PhotoView Photo = null!;

    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public TextLabel Detail = null!;

    /// <summary>Badges and rewards along the upper edge, aligned to the right.</summary>
    [Authored]
    public HorizontalLayout Corner = null!;

    [Authored]
    public Image Edge = null!;

    [Authored]
    public Image Lock = null!;

    /// <summary>What unlocks the card, shown next to the lock.</summary>
    [Authored]
    public TextLabel Reason = null!;

    bool isSelected;
    bool isLocked;

    public bool IsSelected
    {
        get => isSelected;
        set
        {
            if (isSelected != value)
            {
                isSelected = value;
                ShowSelection();
            }
        }
    }

    /// <summary>Whether the card is dark with a lock on it. The page decides whether it can be clicked.</summary>
    public bool IsLocked
    {
        get => isLocked;
        set
        {
            isLocked = value;
            Lock.SceneObject.SetActive(value);
            Lock.Transform.SetAsLastSibling(); // Above anything that the page has added to the card.
        }
    }

    /// <summary>Clicking the selected card gives feedback, too.</summary>
    protected override void OnEnabled() => Hear(Button.OnClick, () =>
        {
            Transform.LocalScale = new Vector3(PressedScale);
            ShowSelection();
        });

    void ShowSelection()
    {
        Edge.SceneObject.SetActive(isSelected);
        Tween.Stop(Transform);
        Tween.Scale(Transform, new Vector3(isSelected ? SelectedScale : 1f), GrowSeconds).Unscaled();
    }
}
