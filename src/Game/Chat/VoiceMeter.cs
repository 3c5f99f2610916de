namespace ZarnStudios;

/// <summary>Six bars that light up with a voice's loudness.</summary>
public sealed class VoiceMeter : Component
{
    static readonly float[] Thresholds = [0.03f, 0.07f, 0.12f, 0.2f, 0.3f, 0.35f];

    /// <summary>From the lowest to the highest.</summary>
    [Authored]
    public Image[] statusBars = [];

    public Color defaultColor = Palette.Sunk;
    public Color lowColor = Palette.Good;
    public Color medColor = Palette.Gold;
    public Color highColor = Palette.Bad;

    protected override void OnStart() => UpdateVoiceMeter(0);

    public void UpdateVoiceMeter(double voiceLevel)
    {
        for (var i = 0; i < statusBars.Length; i++)
        {
            if (voiceLevel <= Thresholds[i])
                statusBars[i].Color = defaultColor;
            else
                statusBars[i].Color = i switch
                {
                    < 2 => lowColor,
                    < 4 => medColor,
                    _ => highColor,
                };
        }
    }

    public static VoiceMeter Add(Component parent)
    {
        const float width = 14f;
        const float step = 7f;
        var row = Kit.Row(parent, "Meter", 6f).Sized(6f * (width + 6f), 6f * step + 6f);
        row.FillsAcross = false;
        row.Alignment = TextAlignment.BottomLeft;
        return row.SceneObject.AddComponent<VoiceMeter>(m =>
            m.statusBars = [
                .. Enumerable
                    .Range(1, Thresholds.Length)
                    .Select(i => Kit.Fill(row, $"Bar {i}", Palette.Sunk, 4f).Sized(width, i * step + 6f)),
            ]
        );
    }
}
