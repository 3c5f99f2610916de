namespace Nimbo.UI;

public sealed class YesNoPopup : Popup
{
    [Authored] public TextLabel Title = null!, Body = null!;

    [Runtime] public Action? YesAction { get; set; }
    [Runtime] public Action? NoAction { get; set; }

    public void Setup(YesOrNoPopupRequest request)
    {
        BeginRequest();
        Title.Say(request.Title);
        Body.Say(request.Body);
        (YesAction, NoAction) = (request.OnYesAction, request.OnNoAction);
    }

    public void OnYes() => Answer(YesAction);
    public void OnNo() => Answer(NoAction);

    internal static void Build(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        var popup = root.SceneObject.AddComponent<YesNoPopup>(p => (p.Title, p.Body) = (dialog.Title, dialog.Text));
        Kit.Button(dialog.Buttons, "No", ButtonStyle.Quiet).Calls(popup, nameof(YesNoPopup.OnNo)).AsBack();
        Kit.Button(dialog.Buttons, "Yes", ButtonStyle.Accent).Calls(popup, nameof(YesNoPopup.OnYes)).AsMain();
    }
}
