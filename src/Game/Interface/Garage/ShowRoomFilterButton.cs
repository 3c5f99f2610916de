namespace ZarnStudios;

/// <summary>Limits the showroom's list to one class. Pressing it again shows all cars.</summary>
public sealed class ShowRoomFilterButton : Component
{
    [Authored]
    public SceneObject selectedGO = null!;
    public string clsSTR = "";

    protected override void OnEnabled() => Hear(GetComponent<Button>()!.OnClick, ShowRoomFilterButtonClicked);

    public void ShowRoomFilterButtonClicked()
    {
        var marks = !selectedGO.ActiveSelf;
        Events.ShowRoom.ShowRoomFilterButtonClicked.Call(marks ? clsSTR : "");
        selectedGO.SetActive(marks);
    }

    public static ShowRoomFilterButton Add(Component row, string cls, float width)
    {
        var ground = Kit.Fill(row, "Class " + cls, Palette.Raised with { A = 0.5f }, Sizes.Radius).Sized(width, 56f);
        ClassBadge.Add(ground, cls).At(0.5f, 0.5f);
        var mark = Kit.Fill(ground, "Selected", Palette.Accent, Sizes.Radius).Filling();
        mark.OutlineWidth = 4f;
        mark.CatchesPointer = false;
        mark.Hidden();
        return Kit.Clickable(ground)
            .SceneObject.AddComponent<ShowRoomFilterButton>(b => (b.selectedGO, b.clsSTR) = (mark.SceneObject, cls));
    }
}
