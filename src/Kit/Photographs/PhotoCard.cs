using System.Numerics;

namespace ZarnKit;

/// <summary>A large photograph to choose: a mode, a race, a level. The chosen one grows a little and gets an orange edge.</summary>
public sealed class PhotoCard : Component
{
    const float ChosenScale = 1.035f,
        PressedScale = 0.98f,
        GrowSeconds = 0.12f;

    [Authored]
    public Button Button = null!;

    [Authored]
    public PhotoView Photo = null!;

    [Authored]
    public TextLabel Title = null!,
        Detail = null!;

    /// <summary>Along the upper edge, from the right: badges, what it pays.</summary>
    [Authored]
    public HorizontalLayout Corner = null!;

    [Authored]
    public Image Edge = null!,
        Lock = null!;

    /// <summary>Beside the lock: what opens the card.</summary>
    [Authored]
    public TextLabel Reason = null!;

    bool isChosen,
        isLocked;

    public bool IsChosen
    {
        get => isChosen;
        set
        {
            if (isChosen != value)
            {
                isChosen = value;
                ShowChoice();
            }
        }
    }

    /// <summary>Dark and with a lock on it; whether it can be clicked is the page's.</summary>
    public bool IsLocked
    {
        get => isLocked;
        set
        {
            isLocked = value;
            Lock.SceneObject.SetActive(value);
            Lock.Transform.SetAsLastSibling(); // Over what the page has put on the card.
        }
    }

    /// <summary>A card that is chosen already answers, too.</summary>
    protected override void OnEnabled() => Hear(Button.OnClick, () =>
        {
            Transform.LocalScale = new Vector3(PressedScale);
            ShowChoice();
        });

    void ShowChoice()
    {
        Edge.SceneObject.SetActive(isChosen);
        Tween.Stop(Transform);
        Tween.Scale(Transform, new Vector3(isChosen ? ChosenScale : 1f), GrowSeconds).Unscaled();
    }
}
