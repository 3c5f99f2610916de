namespace ZarnWorld;

static class EngineVoices
{
    const string InlineFour = "LLLL";
    const string InlineSix = "LLLLLL";
    const string FlatSix = "LRLRLR";
    const string CrossplaneV8 = "LRLLRLRR";
    const string EvenV10 = "LRLRLRLRLR";
    const string EvenV12 = "LRLRLRLRLRLR";

    public static IReadOnlyList<EngineVoice> All { get; } =
    [
        new() { Engine = Engines.Default, Firing = InlineSix },
        new()
        {
            Engine = Engines.SmallFour,
            Firing = InlineFour,
            Loudness = 0.7f,
            Muffler = 1700f,
            Intake = 250f,
            Ticks = 0.4f,
        },
        new()
        {
            Engine = Engines.Four,
            Firing = InlineFour,
            Loudness = 0.8f,
        },
        new()
        {
            Engine = Engines.HotFour,
            Firing = InlineFour,
            Pipe = 2.2f,
            Muffler = 2900f,
            Intake = 190f,
            Hiss = 0.4f,
        },
        new()
        {
            Engine = Engines.Six,
            Firing = InlineSix,
            Pipe = 2.1f,
            Muffler = 3000f,
            Unevenness = 0.04f,
        },
        new()
        {
            Engine = Engines.Boxer,
            Firing = FlatSix,
            Pipe = 1.7f,
            Muffler = 3700f,
            Intake = 290f,
            Ticks = 0.45f,
        },
        new()
        {
            Engine = Engines.V8,
            Firing = CrossplaneV8,
            Loudness = 1.15f,
            Pipe = 2.7f,
            Muffler = 2100f,
            Intake = 150f,
            Unevenness = 0.08f,
        },
        new()
        {
            Engine = Engines.V10,
            Firing = EvenV10,
            Loudness = 1.1f,
            Pipe = 1.5f,
            Muffler = 4200f,
            Intake = 320f,
            Unevenness = 0.05f,
        },
        new()
        {
            Engine = Engines.V12,
            Firing = EvenV12,
            Loudness = 1.1f,
            Pipe = 1.5f,
            Muffler = 4500f,
            Intake = 350f,
            Unevenness = 0.04f,
        },
        new()
        {
            Engine = Engines.DieselFour,
            Firing = InlineFour,
            Loudness = 0.8f,
            Pipe = 2.4f,
            Muffler = 1200f,
            Intake = 200f,
            Ticks = 1.2f,
        },
        new()
        {
            Engine = Engines.Diesel,
            Firing = InlineSix,
            Pipe = 3.5f,
            Muffler = 900f,
            Intake = 120f,
            Ticks = 1.3f,
            Unevenness = 0.08f,
        },
        new() { Engine = Engines.Electric },
        new() { Engine = Engines.TwinElectric },
    ];
}
