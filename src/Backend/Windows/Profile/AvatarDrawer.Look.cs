namespace Nimbo.UI;

public partial class AvatarDrawer
{
    /// <summary>Adds a player's picture that fills the given round frame.</summary>
    public static AvatarDrawer Add(Component frame, float size)
    {
        var picture = Kit.Icon(frame, Icons.Person, size, Color.White).At(0.5f, 0.5f).Named("Avatar");
        picture.CornerRadius = size;
        return picture.SceneObject.AddComponent<AvatarDrawer>(a => a.AvatarImage = picture);
    }

    /// <summary>Adds a player's picture in a frame of its own, with a dot for the online status.</summary>
    /// <param name="opensCard">Whether a click on the picture opens the player's card. Not needed if the whole row is a button.</param>
    public static AvatarDrawer AddFramed(Component parent, float size, bool opensCard = false)
    {
        var frame = Kit.Fill(parent, "Picture", Palette.Raised, size).Sized(size, size);
        frame.CatchesPointer = opensCard;
        var drawer = Add(frame, size);
        var dotSize = MathF.Max(size * 0.2f, 16f);
        var rim = Kit.Fill(frame, "Online", Palette.Card, dotSize).Sized(dotSize, dotSize).At(0.85f, 0.15f);
        rim.RectOf().Pivot = new(0.5f, 0.5f);
        var dot = Kit.Fill(rim, "Dot", Color.White, dotSize).FillingAll(3f);
        rim.CatchesPointer = false;
        dot.CatchesPointer = false;
        drawer.OnlineImage = dot;
        drawer.OnlineFrame = rim.Hidden().SceneObject;
        if (opensCard)
            Kit.Clickable(frame).Calls(drawer, nameof(ClickAvatar));
        return drawer;
    }
}
