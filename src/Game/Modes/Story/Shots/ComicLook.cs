using System.Numerics;

namespace ZarnStudios;

/// <summary>Draws a comic page: a wide picture and a smaller one above, three below, each with a caption.</summary>
static class ComicLook
{
    /// <summary>Color of frames and text, the same as the ink in the pictures.</summary>
    public static readonly Color Ink = Color.Parse("#221A2E");

    static readonly Color Paper = Color.Parse("#F4E8CE");
    static readonly Color Note = Color.Parse("#FFDF6B");

    const float Height = 466f;
    const float Gap = 24f;
    const float Line = 6f;
    const float NoteHeight = 58f;
    const float Slant = 1.6f;

    /// <summary>Left edges and widths of the pictures in the upper row.</summary>
    static readonly (float Left, float Width)[] top = [(0f, 1100f), (1124f, 716f)];

    /// <summary>Left edges and widths of the pictures in the lower row.</summary>
    static readonly (float Left, float Width)[] bottom = [(0f, 560f), (584f, 660f), (1268f, 572f)];

    public static (Image Page, CanvasGroup[] Pictures) Draw(Component canvas, MissionDesign mission)
    {
        var page = Kit.Fill(canvas, "Page", Paper).Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        var sheet = Kit.Area(page, "Pictures").Sized(top[^1].Left + top[^1].Width, 2f * Height + Gap).At(0.5f, 0.5f, 0f, 26f);
        var pictures = new CanvasGroup[top.Length + bottom.Length];
        for (var i = 0; i < pictures.Length; i++)
        {
            var (isTop, span) = i < top.Length ? (true, top[i]) : (false, bottom[i - top.Length]);
            var frame = Kit.Fill(sheet, $"Picture {i + 1}", Ink).Sized(span.Width, Height).At(0f, isTop ? 1f : 0f, span.Left);
            Kit.Photo(frame, $"comic-{mission.Pictures}-{i + 1}").FillingAll(Line);
            AddNote(frame, mission.Words[i], isLeft: i % 2 == 0);
            pictures[i] = frame.SceneObject.AddComponent<CanvasGroup>(static g => g.Opacity = 0f);
        }
        return (page, pictures);
    }

    /// <summary>Adds the caption at the upper left or the lower right, slightly tilted.</summary>
    static void AddNote(Component picture, string text, bool isLeft)
    {
        var note = Kit.Fill(picture, "Note", Ink);
        var ground = Kit.Fill(note, "Ground", Note).FillingAll(4f);
        var label = Kit.Text(ground, text, 34f, isBold: true, color: Ink, alignment: TextAlignment.Middle, frame: "<i>{0}</i>");
        label.Wraps = false;
        note.Sized(label.PreferredSize.X + 52f, NoteHeight);
        label.Filling();
        if (isLeft)
            note.At(0f, 1f, 18f, -20f);
        else
            note.At(1f, 0f, -18f, 20f);
        note.Transform.LocalEulerAngles = new Vector3(0f, 0f, isLeft ? Slant : -Slant);
    }
}
