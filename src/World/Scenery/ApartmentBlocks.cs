/*
 * Builds the scenery models of apartment houses: four freestanding blocks from a design table, and
 * an arch that spans the gap between two of them. Both kinds are made lazily on first access and
 * then shared, so placing many costs one build. The builder carries a current slot and color from
 * call to call, so the order of the drawing steps decides what each shape looks like. Coordinates
 * are relative to the model, with y = 0 at the ground and the building centered on x and z.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>Long prefabricated apartment blocks with painted balconies. They face −z.</summary>
public static class ApartmentBlocks
{
    const float Floor = 2.85f;
    const float Depth = 12f;
    const float Section = 14f;
    /// <summary>
    /// Height of the ground floor above the ground. With 8 floors, the walls end at 0.7 + 8 × 2.85
    /// = 23.5 m.
    /// </summary>
    const float Plinth = 0.7f;

    /// <summary>
    /// The arch borrows its colors from the second entry, so reordering the designs repaints it.
    /// </summary>
    static readonly (int Sections, int Floors, Color Wall, Color Paint)[] Designs =
    [
        (3, 8, new(0.8f, 0.79f, 0.75f), new(0.86f, 0.48f, 0.2f)),
        (2, 5, new(0.74f, 0.76f, 0.76f), new(0.28f, 0.5f, 0.62f)),
        (3, 5, new(0.82f, 0.77f, 0.68f), new(0.42f, 0.56f, 0.36f)),
        (2, 11, new(0.76f, 0.76f, 0.74f), new(0.72f, 0.28f, 0.24f)),
    ];
    static readonly Color Concrete = new(0.6f, 0.59f, 0.57f);
    static readonly Color Door = new(0.2f, 0.26f, 0.3f);
    static readonly Lazy<SceneryModel[]> all = new(() =>
        [.. Designs.Select(static design => Make(design.Sections, design.Floors, design.Wall, design.Paint))]
    );

    public static IReadOnlyList<SceneryModel> All => all.Value;

    /// <summary>Joins two blocks that stand <see cref="ArchWidth"/> meters apart, above a gate for cars.</summary>
    public static SceneryModel Arch => arch.Value;

    /// <summary>
    /// Outer width. The posts take 0.3 m on either side, which leaves 6.4 m between them for cars.
    /// </summary>
    public const float ArchWidth = 7f;
    static readonly Lazy<SceneryModel> arch = new(MakeArch);

    static SceneryModel Make(int sections, int floors, Color wall, Color paint)
    {
        var (x, z, top) = (sections * Section / 2f, Depth / 2f, Plinth + floors * Floor);
        var builder = new MeshBuilder("Paint") { Color = Concrete };
        // The base reaches 1.2 m below the ground, so that no gap shows where the terrain falls
        // away, and stands out 5 cm from the facade.
        builder.Walls(new(-x - 0.05f, -1.2f, -z - 0.05f), new(x + 0.05f, Plinth, z + 0.05f));
        Buildings.Facade(builder, "Facade", wall, new(-x, Plinth, -z), new(x, top, z), floors, 2.8f, glassBehind: 0.25f);
        builder.Slot("Paint").Color = Concrete;
        // Roof slab, from 0.1 m below the top of the walls to 0.6 m above it, so that no seam is
        // visible.
        builder.Block(new(0f, top + 0.25f, 0f), new(2f * x + 0.3f, 0.7f, Depth + 0.3f));
        for (var section = 0; section < sections; section++)
        {
            // With three sections, x is 21 and the middles are at −14, 0 and 14.
            var middle = -x + (section + 0.5f) * Section;
            // The staircase is a painted stripe with a door at the bottom.
            builder.Color = paint;
            // The flat layers of the staircase lie at 0.12, 0.16 and 0.17 m before the facade.
            // Equal depths would make them flicker through each other.
            builder.Front(new(middle, (Plinth + top) / 2f, -z - 0.12f), 2.6f, top - Plinth);
            builder.Color = Concrete;
            builder.Box(new(middle, 2.75f, -z - 1f), new(3.4f, 0.2f, 2f));
            // The hut on the roof starts at top + 0.5, so it's sunk 0.1 m into the slab.
            builder.Block(new(middle, top + 1.3f, 1f), new(3f, 1.6f, 4f));
            builder.Slot("Windows").Color = Color.White;
            // The strip of windows runs from 3.3 m above the plinth to 0.3 m below the top, which
            // keeps it clear of the canopy.
            builder.Front(new(middle, (Plinth + 3f + top) / 2f, -z - 0.16f), 1f, top - Plinth - 3.6f);
            // This also selects the slot for the balconies below and for the stripe of the next
            // section, which set only a color.
            builder.Slot("Paint").Color = Door;
            builder.Front(new(middle, 1.3f, -z - 0.17f), 1.8f, 2.5f);
            foreach (var side in (float[])[-1f, 1f])
                for (var floor = 1; floor < floors; floor++)
                    Balcony(builder, middle + side * 4.2f, Plinth + floor * Floor, -z, paint);
        }
        // The box covers just the main body. Balconies, canopies and the roof stick out of it.
        return SceneryModel.From("Slab", builder, new(new(0f, top / 2f, 0f), new(2f * x, top, Depth)));
    }

    /// <summary>Makes two floors of apartments above an open gate. They need no colliders, because cars only pass below them.</summary>
    static SceneryModel MakeArch()
    {
        const float low = 4.3f;
        const float high = low + 2f * Floor;
        const float x = ArchWidth / 2f;
        const float z = Depth / 2f;
        var (wall, paint) = (Designs[1].Wall, Designs[1].Paint);
        var builder = new MeshBuilder("Paint") { Color = Concrete };
        Buildings.Facade(builder, "Facade", wall, new(-x, low, -z), new(x, high, z), 2, 2.8f, glassBehind: 0.25f);
        builder.Slot("Paint").Color = Concrete * 0.8f;
        // The corners are ordered so that this ceiling faces down, toward the cars.
        builder.Face(new(-x, low, -z), new(x, low, -z), new(x, low, z), new(-x, low, z));
        builder.Color = Concrete;
        builder.Block(new(0f, high + 0.2f, 0f), new(2f * x, 0.5f, Depth + 0.3f));
        builder.Color = paint;
        // A painted frame shows from afar that cars can get through.
        foreach (var side in (float[])[-1f, 1f])
        {
            // The beam hangs down to 4.15 m, lower than the ceiling at 4.3 m, so it sets the clear
            // height of the gate.
            builder.Box(new(0f, low + 0.2f, side * (z + 0.1f)), new(2f * x, 0.7f, 0.3f));
            foreach (var post in (float[])[-1f, 1f])
                builder.Block(new(post * (x - 0.15f), low / 2f, side * (z + 0.1f)), new(0.3f, low, 0.3f));
        }
        builder.Slot("Lamp").Color = Color.White;
        foreach (var along in (float[])[-3f, 3f])
            builder.Box(new(0f, low - 0.06f, along), new(1.6f, 0.1f, 0.3f));
        return SceneryModel.From("Arch", builder);
    }

    /// <summary>Adds the three sides and the floor of a balcony, as seen from the street.</summary>
    static void Balcony(MeshBuilder builder, float x, float up, float wall, Color paint)
    {
        // Half the width. At 4.2 m from the middle of a section, a balcony spans 2.3 to 6.1 m,
        // between the stripe (1.3 m) and the section's edge (7 m).
        const float half = 1.9f;
        const float reach = 1.2f;
        const float height = 1f;
        builder.Color = paint;
        builder.Front(new(x, up + height / 2f, wall - reach), 2f * half, height);
        builder.Color = Concrete * 0.9f;
        // Faces show from one side, so the two ends list their corners in opposite order to face
        // outward.
        builder.Face(
            new(x - half, up, wall),
            new(x - half, up + height, wall),
            new(x - half, up + height, wall - reach),
            new(x - half, up, wall - reach)
        );
        builder.Face(
            new(x + half, up, wall - reach),
            new(x + half, up + height, wall - reach),
            new(x + half, up + height, wall),
            new(x + half, up, wall)
        );
        builder.Color = Concrete * 0.6f;
        builder.Face(new(x - half, up, wall), new(x - half, up, wall - reach), new(x + half, up, wall - reach), new(x + half, up, wall));
    }
}
