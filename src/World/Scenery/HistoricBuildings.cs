using System.Numerics;

namespace ZarnWorld;

/// <summary>Historic landmarks that help the player find the way. All face −z.</summary>
public static class HistoricBuildings
{
    static readonly Color Wall = new(0.8f, 0.74f, 0.62f);
    static readonly Color Ruin = new(0.62f, 0.58f, 0.52f);
    static readonly Color Slate = new(0.25f, 0.28f, 0.32f);
    static readonly Color Copper = new(0.36f, 0.55f, 0.48f);

    static readonly Lazy<SceneryModel> church = new(MakeChurch);
    static readonly Lazy<SceneryModel> castle = new(MakeCastle);
    static readonly Lazy<SceneryModel> fountain = new(MakeFountain);
    static readonly Lazy<SceneryModel> victory = new(MakeVictory);

    /// <summary>A church whose spire rises more than 40 meters above the street. Its clock is lit at night.</summary>
    public static SceneryModel Church => church.Value;

    /// <summary>A ruined castle, 45 meters across, for a hill of its own.</summary>
    public static SceneryModel Castle => castle.Value;

    public static SceneryModel Fountain => fountain.Value;

    /// <summary>A column with a golden ball, 20 meters high.</summary>
    public static SceneryModel Victory => victory.Value;

    static SceneryModel MakeChurch()
    {
        const float nave = 10f;
        const float tower = 3.6f;
        const float shaft = 24f;
        const float spire = 15f;
        var builder = new MeshBuilder("Paint") { Color = Wall };
        builder.Walls(new(-6f, -0.8f, 3f), new(6f, nave, 26f));
        builder.Face(new(6f, nave, 26f), new(0f, nave + 5.6f, 26f), new(-6f, nave, 26f));
        builder.Color = Slate;
        builder.Face(new(-6.6f, nave - 0.3f, 2.6f), new(-6.6f, nave - 0.3f, 26.5f), new(0f, nave + 6f, 26.5f), new(0f, nave + 6f, 2.6f));
        builder.Face(new(0f, nave + 6f, 2.6f), new(0f, nave + 6f, 26.5f), new(6.6f, nave - 0.3f, 26.5f), new(6.6f, nave - 0.3f, 2.6f));
        builder.Color = Wall * 1.04f;
        builder.Walls(new(-tower, -0.8f, -tower), new(tower, shaft, tower));
        foreach (var up in (float[])[9.5f, 17f, shaft])
        {
            builder.Color = Wall * 0.82f;
            builder.Box(new(0f, up, 0f), new(2f * tower + 0.7f, 0.5f, 2f * tower + 0.7f));
        }
        builder.Color = Ruin;
        builder.Walls(new(-6.1f, -0.8f, 2.9f), new(6.1f, 1.1f, 26.1f));
        // Buttresses between the windows.
        builder.Color = Wall * 0.9f;
        Bounds[] buttresses =
        [
            .. Enumerable.Range(0, 5).Select(static i => new Bounds(new(0f, 4f, 4.5f + i * 5f), new(14.6f, 9.6f, 0.9f))),
        ];
        foreach (var pair in buttresses)
            builder.TaperedBox(pair.Center, pair.Size, new(0.85f, 1f));
        builder.Front(new(0f, 2.3f, -tower - 0.05f), 3.6f, 4.8f);
        builder.Face(new(-2.2f, 4.7f, -tower - 0.1f), new(0f, 6.6f, -tower - 0.1f), new(2.2f, 4.7f, -tower - 0.1f));
        builder.Color = Copper;
        builder.TaperedBox(new(0f, shaft + 1.6f, 0f), new(2f * tower + 0.4f, 2.8f, 2f * tower + 0.4f), new(0.55f, 0.55f));
        builder.TaperedBox(new(0f, shaft + 3f + spire / 2f, 0f), new(tower * 1.15f, spire, tower * 1.15f), new(0.03f, 0.03f));
        builder.Color = new(0.9f, 0.7f, 0.25f);
        builder.Rod(new(0f, shaft + spire + 2.6f, 0f), new(0f, shaft + spire + 5f, 0f), 0.12f, 0.08f);
        builder.Slot("Windows").Color = Color.White;
        builder.Front(new(0f, 12.8f, -tower - 0.06f), 1.5f, 3.6f);
        foreach (var x in (float[])[-1.3f, 1.3f])
            builder.Front(new(x, 15.2f + 7f, -tower - 0.06f), 1.1f, 2f);
        foreach (var side in (float[])[-1f, 1f])
            for (var i = 0; i < 4; i++)
                builder.Box(new(side * 6f, 5.4f, 7f + i * 5f), new(0.14f, 5f, 1.5f));
        foreach (var (x, tall) in ((float, float)[])[(-3f, 6f), (0f, 8.4f), (3f, 6f)])
            builder.Back(new(x, 2.6f + tall / 2f, 26.06f), 1.4f, tall);
        builder.Slot("Paint").Color = new(0.3f, 0.19f, 0.12f);
        builder.Front(new(0f, 2f, -tower - 0.08f), 2.6f, 4f);
        Spans.AddClock(builder, new(0f, 18.6f, 0f), tower + 0.1f, 1.7f);
        return SceneryModel.From("Church", builder, new(new(0f, 6f, 11f), new(12f, 14f, 30f))) with { Posts = buttresses };
    }

    static SceneryModel MakeCastle()
    {
        var builder = new MeshBuilder("Bricks");
        // Four corner towers and the keep. The lowest tower has lost its top.
        foreach (
            var (x, z, wide, high) in ((float, float, float, float)[])
                [(-18f, -12f, 7f, 15f), (18f, -12f, 7f, 17f), (17f, 13f, 6f, 9f), (-17f, 12f, 6f, 13f), (2f, 5f, 10f, 27f)]
        )
        {
            builder.Color = Ruin;
            builder.Walls(new(x - wide / 2f, -9f, z - wide / 2f), new(x + wide / 2f, high, z + wide / 2f), new(3f, 9f, 3f));
            if (high < 10f)
                continue;
            Battlements(new(x, high, z), wide + 1f, wide + 1f);
        }
        foreach (
            var (from, to) in ((Vector2, Vector2)[])
                [(new(-15f, -13f), new(15f, -11f)), (new(-19f, -9f), new(-17f, 10f)), (new(17f, -9f), new(19f, 10f))]
        )
        {
            builder.Slot("Bricks").Color = Ruin * 0.95f;
            builder.Walls(new(from.X, -9f, from.Y), new(to.X, 8f, to.Y), new(8f, 5f, 5f));
            Battlements(new((from.X + to.X) / 2f, 8f, (from.Y + to.Y) / 2f), to.X - from.X, to.Y - from.Y);
        }
        builder.Slot("Windows").Color = Color.White;
        foreach (var up in (float[])[12f, 18f, 23f])
            builder.Front(new(2f, up, -0.06f), 1f, 2f);
        return SceneryModel.From("Castle", builder, new(new(0f, 6f, 0f), new(43f, 14f, 31f)));

        void Battlements(Vector3 middle, float width, float depth)
        {
            builder.Slot("Paint").Color = Ruin * 0.8f;
            builder.Box(middle + 0.3f * Vector3.UnitY, new(width, 0.7f, depth));
            var isAlongX = width >= depth;
            var count = (int)(MathF.Max(width, depth) / 2.2f);
            for (var i = 0; i <= count; i += 1)
            {
                var along = (i / (float)count - 0.5f) * (MathF.Max(width, depth) - 1f);
                foreach (var side in (float[])[-0.5f, 0.5f])
                    builder.Block(
                        middle + (isAlongX ? new(along, 1.2f, side * (depth - 0.6f)) : new Vector3(side * (width - 0.6f), 1.2f, along)),
                        isAlongX ? new(1f, 1.1f, 0.6f) : new(0.6f, 1.1f, 1f)
                    );
            }
        }
    }

    static SceneryModel MakeFountain()
    {
        var builder = new MeshBuilder("Paint") { Color = Wall * 0.9f };
        builder.Place = Matrix4x4.CreateRotationZ(MathF.PI / 2f);
        builder.Lathe([new(-0.2f, 0f), new(-0.2f, 5f), new(0.7f, 5f), new(0.7f, 4.5f), new(0.4f, 4.4f)], 16);
        builder.Lathe([new(0.3f, 0.7f), new(2f, 0.4f), new(2.2f, 2f), new(2.5f, 2.1f), new(2.4f, 0.3f), new(4f, 0.25f), new(4.4f, 0f)], 12);
        builder.Place = Matrix4x4.Identity;
        builder.Slot("Windows").Color = Color.White;
        builder.Disc(new(0f, 0.5f, 0f), Vector3.UnitZ, Vector3.UnitX, 4.5f, 16);
        return SceneryModel.From("Fountain", builder, new(new(0f, 1f, 0f), new(9f, 2f, 9f))) with
        {
            Posts =
            [
                new(new(0f, 1f, 0f), new(10f, 2f, 4f)),
                new(new(0f, 1f, 0f), new(4f, 2f, 10f)),
                new(new(0f, 2.2f, 0f), new(5f, 4.4f, 5f)),
            ],
        };
    }

    static SceneryModel MakeVictory()
    {
        const float pedestal = 4.2f;
        const float shaft = 12f;
        var builder = new MeshBuilder("Paint");
        for (var step = 0; step < 3; step++)
        {
            builder.Color = Wall * (0.8f + 0.06f * step);
            builder.Block(new(0f, step * 0.35f - 0.3f, 0f), new(7f - 1.4f * step, 1f, 7f - 1.4f * step));
        }
        builder.Color = Wall * 0.95f;
        builder.Block(new(0f, pedestal / 2f + 0.5f, 0f), new(2.4f, pedestal, 2.4f));
        builder.Color = Copper;
        foreach (var z in (float[])[-1.23f, 1.23f])
            builder.Box(new(0f, 2.9f, z), new(1.5f, 1.9f, 0.06f));
        builder.Color = Wall;
        builder.Block(new(0f, pedestal + 0.7f, 0f), new(2.9f, 0.45f, 2.9f));
        builder.Place = Matrix4x4.CreateRotationZ(MathF.PI / 2f) * Matrix4x4.CreateTranslation(0f, pedestal + 0.9f, 0f);
        builder.Lathe(
            [
                new(0f, 0.95f),
                new(0.4f, 0.95f),
                new(0.5f, 0.72f),
                new(shaft, 0.6f),
                new(shaft + 0.5f, 1.1f),
                new(shaft + 0.9f, 1.1f),
                new(shaft + 0.9f, 0f),
            ],
            10
        );
        builder.Place = Matrix4x4.Identity;
        builder.Color = new(0.92f, 0.72f, 0.26f);
        builder.Pod(new(0f, pedestal + shaft + 2.8f, 0f), new(2.2f), squareness: 2f, segments: 8, rings: 5);
        return SceneryModel.From("Victory column", builder, new(new(0f, 3f, 0f), new(4.2f, 6f, 4.2f)));
    }
}
