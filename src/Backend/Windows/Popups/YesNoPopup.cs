namespace Nimbo.UI;

public sealed class YesNoPopup : Popup
{
    /// <summary>Wide enough for longer labels than "Yes" and "No".</summary>
    const float ButtonWidth = 250f;

    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public TextLabel Body = null!;

    [Authored]
    public TextLabel YesText = null!;

    [Authored]
    public TextLabel NoText = null!;

    [Authored]
    public Button YesButton = null!;

    [Authored]
    public Button NoButton = null!;

    [Runtime]
    public Action? YesAction { get; set; }

    [Runtime]
    public Action? NoAction { get; set; }

    public void Setup(YesOrNoPopupRequest request)
    {
        BeginRequest();
        Title.Say(request.Title);
        Body.Say(request.Body);
        YesText.Say(request.Yes ?? "Yes");
        NoText.Say(request.No ?? "No");
        YesAction = request.OnYesAction;
        NoAction = request.OnNoAction;
        YesButton.IsBack = request.IsYesSafe;
        NoButton.IsBack = !request.IsYesSafe;
        YesButton.IsSafeStart = request.IsYesSafe;
        NoButton.IsSafeStart = !request.IsYesSafe;
    }

    public void OnYes() => Answer(YesAction);

    public void OnNo() => Answer(NoAction);

    internal static void Build(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        var no = Kit.Button(dialog.Buttons, "No", ButtonStyle.Quiet).Sized(ButtonWidth, Sizes.ButtonHeight);
        var yes = Kit.Button(dialog.Buttons, "Yes", ButtonStyle.Accent).Sized(ButtonWidth, Sizes.ButtonHeight);
        var popup = root.SceneObject.AddComponent<YesNoPopup>(p =>
        {
            p.Title = dialog.Title;
            p.Body = dialog.Text;
            p.YesButton = yes;
            p.NoButton = no;
            p.YesText = yes.GetComponentInChildren<TextLabel>(includeInactive: true)!;
            p.NoText = no.GetComponentInChildren<TextLabel>(includeInactive: true)!;
        });
        no.Calls(popup, nameof(YesNoPopup.OnNo));
        yes.Calls(popup, nameof(YesNoPopup.OnYes)).AsMain();
    }
}
