namespace Nimbo.UI;

public partial class AvatarDrawer
{
    /// <summary>A player's picture, as large as the round frame it lies in.</summary>
    public static AvatarDrawer Add(Component frame, float size)
    {
        var picture = Kit.Icon(frame, Icons.Person, size, Color.White).At(0.5f, 0.5f).Named("Avatar");
        picture.CornerRadius = size;
        return picture.SceneObject.AddComponent<AvatarDrawer>(a => a.AvatarImage = picture);
    }

    /// <summary>In a frame of its own, with a dot that tells whether the player is there.</summary>
    /// <param name="opensCard">A click on it does; leave that to the row where the whole row is a button.</param>
    public static AvatarDrawer AddFramed(Component parent, float size, bool opensCard = false)
    {
        var frame = Kit.Fill(parent, "Picture", Palette.Raised, size).Sized(size, size);
        frame.CatchesPointer = opensCard;
        var drawer = Add(frame, size);
        var dotSize = MathF.Max(size * 0.2f, 16f);
        var rim = Kit.Fill(frame, "Online", Palette.Card, dotSize).Sized(dotSize, dotSize).At(0.85f, 0.15f);
        rim.RectOf().Pivot = new(0.5f, 0.5f);
        var dot = Kit.Fill(rim, "Dot", Color.White, dotSize).FillingAll(3f);
        (rim.CatchesPointer, dot.CatchesPointer) = (false, false);
        (drawer.OnlineImage, drawer.OnlineFrame) = (dot, rim.SceneObject);
        if (opensCard)
            Kit.Clickable(frame).Calls(drawer, nameof(ClickAvatar));
        return drawer;
    }
}
