using System.Numerics;

namespace ZarnTrials;

/// <summary>A few lines of figures at the lower left of a test scene, refreshed ten times per second.</summary>
public sealed class Readout : Component
{
    const float Interval = 0.1f;

    [Authored]
    public Func<string> Read = null!;

    [Authored]
    public TextLabel Label = null!;
    float due;

    public static void Add(Func<string> read)
    {
        var canvas = Kit.Canvas("Readout", takesFocus: false);
        var label = Kit.Text(canvas, "\n\n\n\n\n", 34f, "Figures", isBold: true).Sized(900f).At(0f, 0f, 40f, 30f);
        label.Alignment = TextAlignment.BottomLeft;
        label.SceneObject.AddComponent<Readout>(r => (r.Read, r.Label) = (read, label));
    }

    protected override void OnFrame()
    {
        due -= Time.UnscaledDelta;
        if (due > 0f)
            return;
        due = Interval;
        Label.Text = Read();
    }
}
