/*
 * Builds four variants each of houses, shops, towers and warehouses, every model with one solid
 * box around its walls. Several wraps a maker in a Lazy, so a kind is built when its property is
 * first read and the same array is handed out afterwards. The makers derive sizes and colours from
 * the variant number alone. The builder keeps a current slot and colour that hold for whatever is
 * added next, so the order of the statements matters. Walls start one metre below ground, so
 * uneven land does not show a gap.
 */
using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Houses, shops, warehouses and towers; all look to −z, their door side.</summary>
static class Buildings
{
    /// <summary>
    /// Must not exceed the length of Plaster, Tiles and Signs: the makers index them with the
    /// variant directly, and a fifth would run past their ends.
    /// </summary>
    const int Variants = 4;

    static readonly Color[] Plaster = [new(0.86f, 0.8f, 0.69f), new(0.76f, 0.6f, 0.47f), new(0.82f, 0.83f, 0.82f), new(0.68f, 0.72f, 0.66f)];
    static readonly Color[] Tiles = [new(0.52f, 0.24f, 0.17f), new(0.3f, 0.29f, 0.31f), new(0.44f, 0.28f, 0.2f), new(0.25f, 0.28f, 0.33f)];
    static readonly Color[] Signs = [new(0.85f, 0.3f, 0.12f), new(0.12f, 0.42f, 0.62f), new(0.15f, 0.48f, 0.3f), new(0.62f, 0.16f, 0.32f)];

    static readonly Lazy<SceneryModel[]> houses = Several(House), shops = Several(Shop), towers = Several(Tower), warehouses = Several(Warehouse);

    public static SceneryModel[] Houses => houses.Value;
    public static SceneryModel[] Shops => shops.Value;
    public static SceneryModel[] Towers => towers.Value;
    public static SceneryModel[] Warehouses => warehouses.Value;

    static Lazy<SceneryModel[]> Several(Func<int, SceneryModel> make) => new(() => [.. Enumerable.Range(0, Variants).Select(make)]);

    static SceneryModel House(int variant)
    {
        var builder = new MeshBuilder("Paint") { Color = Plaster[variant] };
        // Variants 0 to 3 get widths of 9, 11, 9 and 11 m and walls of 3, 4.4, 5.8 and 3 m.
        var (width, depth, wall, roof) = (9f + variant % 2 * 2f, 8f, 3f + variant % 3 * 1.4f, 3f);
        builder.Box(new(0f, wall / 2f - 0.5f, 0f), new(width, wall + 1f, depth));
        var (x, z, eaves) = (width / 2f, depth / 2f, 0.5f);
        // Gables, then the two slopes, which reach over the walls.
        builder.Face(new(-x, wall, z), new(-x, wall + roof, 0f), new(-x, wall, -z));
        builder.Face(new(x, wall, -z), new(x, wall + roof, 0f), new(x, wall, z));
        builder.Color = Tiles[variant];
        // Carries the slope on over the eaves: the roof drops 3 m over 4 m of depth, so half a
        // metre further out it lies 0.375 m lower.
        var fall = eaves * roof / z;
        foreach (var (a, b, c, d) in ((Vector3, Vector3, Vector3, Vector3)[])
        [
            (new(-x - eaves, wall - fall, -z - eaves), new(-x - eaves, wall + roof, 0f), new(x + eaves, wall + roof, 0f), new(x + eaves, wall - fall, -z - eaves)),
            (new(x + eaves, wall - fall, z + eaves), new(x + eaves, wall + roof, 0f), new(-x - eaves, wall + roof, 0f), new(-x - eaves, wall - fall, z + eaves)),
        ])
        {
            // Each slope is a slab 0.16 m thick: the upper face, the underside with its corners
            // reversed so that it looks down, and the strip along the eaves.
            var up = Vector3.UnitY * 0.16f;
            builder.Face(a + up, b + up, c + up, d + up);
            builder.Face(d, c, b, a);
            builder.Face(a, a + up, d + up, d);
        }
        // Starts below the slope, so no gap shows where it leaves the roof, and ends 0.3 m above
        // the ridge.
        builder.Box(new(width * 0.25f, wall + roof * 0.8f, 1f), new(0.7f, 1.8f, 0.7f));
        builder.Color = new(0.3f, 0.2f, 0.14f);
        builder.Box(new(0f, 1f, -z), new(1.1f, 2.1f, 0.1f));
        // Adds rows only while the wall is high enough: 3 and 4.4 m get one, 5.8 m gets a second
        // because 5.3 < 6.4.
        for (var floor = 0; floor * 2.8f + 2.5f < wall + 0.6f; floor++) WindowRow(builder, width, depth, floor * 2.8f + 1.6f, 1.2f, 1.2f, 2.7f, skipsDoor: floor == 0);
        return SceneryModel.From("House", builder, new(new(0f, wall / 2f, 0f), new(width, wall, depth)));
    }

    static SceneryModel Shop(int variant)
    {
        const float width = 12f, depth = 9f, height = 4.4f;
        var builder = new MeshBuilder("Bricks") { Color = Plaster[(variant + 1) % Variants] };
        builder.Box(new(0f, height / 2f - 0.5f, 0f), new(width, height + 1f, depth));
        builder.Slot("Paint").Color = Signs[variant];
        builder.Box(new(0f, height - 0.55f, -depth / 2f - 0.1f), new(width - 0.8f, 0.85f, 0.2f));
        builder.Color = new(0.92f, 0.9f, 0.85f);
        // An awning in two colours.
        for (var i = 0; i < 10; i++)
        {
            builder.Color = i % 2 == 0 ? Signs[variant] : new(0.92f, 0.9f, 0.85f);
            var x = -5f + i;
            builder.Face(new(x, 2.7f, -depth / 2f - 1.3f), new(x, 3.3f, -depth / 2f), new(x + 1f, 3.3f, -depth / 2f), new(x + 1f, 2.7f, -depth / 2f - 1.3f));
            // The same strip with its corners reversed, so that the awning is also seen from
            // below.
            builder.Face(new(x + 1f, 2.7f, -depth / 2f - 1.3f), new(x + 1f, 3.3f, -depth / 2f), new(x, 3.3f, -depth / 2f), new(x, 2.7f, -depth / 2f - 1.3f));
        }
        builder.Slot("Windows").Color = Color.White;
        foreach (var x in (float[])[-3.6f, 0f, 3.6f]) builder.Box(new(x, 1.45f, -depth / 2f - 0.02f), new(3.1f, 2.2f, 0.08f));
        return SceneryModel.From("Shop", builder, new(new(0f, height / 2f, 0f), new(width, height, depth)));
    }

    static SceneryModel Warehouse(int variant)
    {
        var (width, depth, height) = (26f, 17f, 7f + variant % 2 * 2f);
        var builder = new MeshBuilder("Metal") { Color = Plaster[(variant + 2) % Variants] };
        builder.Box(new(0f, height / 2f - 0.5f, 0f), new(width, height + 1f, depth));
        builder.Slot("Paint").Color = new(0.36f, 0.38f, 0.41f);
        builder.TaperedBox(new(0f, height + 0.7f, 0f), new(width + 0.6f, 1.4f, depth + 0.6f), new(1f, 0.12f));
        builder.Color = Signs[variant];
        foreach (var x in (float[])[-8f, 0f, 8f]) builder.Box(new(x, 2.1f, -depth / 2f), new(4.6f, 4.4f, 0.12f));
        builder.Slot("Windows").Color = Color.White;
        foreach (var x in (float[])[-8f, 0f, 8f]) builder.Box(new(x, height - 1.1f, -depth / 2f), new(4f, 0.8f, 0.1f));
        return SceneryModel.From("Warehouse", builder, new(new(0f, height / 2f, 0f), new(width, height, depth)));
    }

    static SceneryModel Tower(int variant)
    {
        // The variants have 9, 13, 17 and 21 floors of 3.3 m, so the heights run from 29.7 to 69.3
        // m.
        var (width, depth, floors) = (16f + variant % 2 * 5f, 15f, 9 + variant * 4);
        var height = floors * 3.3f;
        var builder = new MeshBuilder("Concrete") { Color = Plaster[(variant + 2) % Variants] };
        builder.Box(new(0f, height / 2f - 0.5f, 0f), new(width, height + 1f, depth));
        builder.Box(new(width * 0.2f, height + 1.2f, 0f), new(width * 0.35f, 2.4f, depth * 0.4f));
        // Each floor is one band of glass between bands of wall; single windows would cost a hundred times as much.
        builder.Slot("Windows").Color = Color.White;
        for (var floor = 0; floor < floors; floor++) builder.Box(new(0f, floor * 3.3f + 1.9f, 0f), new(width + 0.12f, 1.7f, depth + 0.12f));
        builder.Slot("Concrete").Color = Plaster[(variant + 2) % Variants] * 0.9f;
        // Five pillars each on front and back, the outer ones centred on the corners. They stand
        // out 0.225 m and the glass only 0.06 m, so they run unbroken across the bands.
        for (var i = 0; i <= 4; i++)
            foreach (var side in (float[])[-1f, 1f]) builder.Box(new(-width / 2f + width * i / 4f, height / 2f, side * (depth / 2f + 0.1f)), new(0.7f, height, 0.25f));
        return SceneryModel.From("Tower", builder, new(new(0f, height / 2f, 0f), new(width, height, depth)));
    }

    /// <summary>
    /// Leaves the builder in the Paint slot with the colour it had on entry, so the caller can go
    /// on painting. A width of 9 m gives (int)(8 / 2.7) = 2 windows at ±1.35 m; 11 m gives 3, of
    /// which the middle one would sit on the door and is left out at the front when `skipsDoor` is
    /// set.
    /// </summary>
    static void WindowRow(MeshBuilder builder, float width, float depth, float height, float windowWidth, float windowHeight, float spacing, bool skipsDoor)
    {
        var color = builder.Color;
        builder.Slot("Windows").Color = Color.White;
        var count = (int)((width - 1f) / spacing);
        for (var i = 0; i < count; i++)
        {
            var x = (i - (count - 1) / 2f) * spacing;
            if (!skipsDoor || MathF.Abs(x) > 1.2f) builder.Box(new(x, height, -depth / 2f), new(windowWidth, windowHeight, 0.08f));
            builder.Box(new(x, height, depth / 2f), new(windowWidth, windowHeight, 0.08f));
        }
        // One box right through the house shows as a window on both end walls.
        foreach (var z in (float[])[-1.8f, 1.8f]) builder.Box(new(0f, height, z), new(width + 0.08f, windowHeight, windowWidth));
        builder.Slot("Paint").Color = color;
    }
}
