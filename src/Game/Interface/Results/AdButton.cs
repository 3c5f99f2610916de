namespace ZarnStudios;

/// <summary>The buttons after a drive that start an ad. Like the garage's offer, they say so.</summary>
static class AdButton
{
    const float Height = 104f;

    public static Button AddSkip(Component row, string text, string name) =>
        Kit.Button(row, text, icon: Icons.Play, name: name).Sized(380f, Height).Noting("Ad");

    /// <summary>Adds the button that doubles the cash and returns to the garage.</summary>
    /// <param name="amount">Label for the doubled amount.</param>
    public static Button AddDoubleCash(Component row, string name, out TextLabel amount)
    {
        var button = Kit.Button(row, "DOUBLE CASH", icon: Icons.Cash, name: name).Sized(520f, Height).Noting("Ad, then garage");
        amount = Kit.Text(
            button.GetComponentInChildren<HorizontalLayout>(includeInactive: true)!,
            "0",
            Sizes.Body,
            "Price",
            isBold: true,
            color: Palette.Cash
        );
        amount.Wraps = false;
        return button;
    }

    /// <summary>Adds a line below the button's text.</summary>
    static Button Noting(this Button button, string note)
    {
        button.GetComponentInChildren<HorizontalLayout>(includeInactive: true)!.Filling(26f, 20f, 26f, 0f);
        Kit.Text(button, note, 20f, "Note", isBold: true, color: Palette.Muted, alignment: TextAlignment.Middle)
            .Sized(340f, 26f)
            .At(0.5f, 0f, 0f, 12f);
        return button;
    }
}
