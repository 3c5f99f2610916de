/*
 * Fills a garage hall with three rows of six people and a camera with a list of views. The front
 * two rows get their clothes from Pieces, which turns a person's number and a gender letter into
 * piece names, while the back row uses hand-picked outfits and WorkClothes. The views are fixed
 * coordinates, so moving a row means moving the views that look at it.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>Clothes of every kind: men in front, women behind them, and work clothes along the back wall.</summary>
static class WardrobeScene
{
    public static readonly SceneDefinition Definition = new("wardrobe", Build);

    static void Build()
    {
        GarageHall.Build();
        TimeOfDay.Indoors.Apply(new SceneObject("Lamp").AddComponent<Light>());
        for (var i = 0; i < 6; i++)
        {
            // Subtracting 2.5 centres six people on x = 0, from -2.05 to 2.05 m.
            PeopleScene.Place(isWoman: false, new((i - 2.5f) * 0.82f, 0f, 3.4f), 12f, Pieces(i, "m"));
            PeopleScene.Place(isWoman: true, new((i - 2.5f) * 0.82f, 0f, -3.4f), 12f, Pieces(i, "f"));
        }
        // People in work clothes along the back wall. Keys 5 and 6 show them.
        string[] guard = ["hair_2_m", "uniform_2_m", "duty_2_m", "shoe_2_m", "vest_2_m", "cap_4_m"];
        string[] police = ["hair_3_f", "uniform_1_f", "duty_1_f", "shoe_2_f", "cap_1_f"];
        DriverLook[] atWork =
        [
            new(true, DriverLook.Stranger(1).Skin, police),
            new(false, DriverLook.Stranger(2).Skin, guard),
            WorkClothes.BankClerk(0),
            WorkClothes.BankClerk(1),
            WorkClothes.Mechanic(2),
            WorkClothes.Mechanic(3),
        ];
        // The 2.5 suits six entries; with another number of them the row would be off centre.
        for (var i = 0; i < atWork.Length; i++)
            PeopleScene.Place(atWork[i].IsWoman, new((i - 2.5f) * 0.75f, 0f, -7.4f), 0f, [.. atWork[i].Clothes]);
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.MirrorFloor, c.Near) = (34f, 0f, 0.05f));
        // Each entry holds a camera position, the point to look at and a field of view. Their
        // order matters, because keys 5 and 6 belong to the fifth and sixth entries, which look at
        // the back wall. The close-ups at x = -1.25 and 1.25 aim at the second and fifth person of
        // a row, who stand at -1.23 and 1.23.
        camera.AddComponent<PhotoCamera>(p =>
            p.Places = [
                (new(0f, 1.30f, 7.4f), new(0f, 0.90f, 3.4f), 34f),
                (new(0f, 1.30f, 0.6f), new(0f, 0.90f, -3.4f), 34f),
                (new(-1.25f, 1.62f, 6.0f), new(-1.25f, 1.52f, 3.4f), 26f),
                (new(1.25f, 1.62f, 6.0f), new(1.25f, 1.52f, 3.4f), 26f),
                (new(0f, 1.35f, -4.1f), new(0f, 0.95f, -7.4f), 62f),
                (new(-1.9f, 1.62f, -5.2f), new(-1.9f, 1.50f, -7.4f), 34f),
                (new(-1.25f, 1.62f, -0.8f), new(-1.25f, 1.52f, -3.4f), 26f),
                (new(1.25f, 1.62f, -0.8f), new(1.25f, 1.52f, -3.4f), 26f),
                // Hands and feet.
                (new(-1.25f, 1.05f, 5.1f), new(-1.25f, 0.85f, 3.4f), 26f),
                (new(-0.9f, 0.55f, 5.1f), new(-1.25f, 0.08f, 3.4f), 26f),
            ]
        );
    }

    /// <summary>
    /// Number 5 wraps round to pant_0 and shoe_0, and number 0 takes hair_5, the same as number 5.
    /// </summary>
    static string[] Pieces(int number, string gender)
    {
        List<string> pieces =
        [
            $"dress_{number}_{gender}",
            $"pant_{number % 5}_{gender}",
            $"shoe_{number % 5}_{gender}",
            $"hair_{(number == 0 ? 5 : number)}_{gender}",
        ];
        if (number is >= 1 and <= 3)
            pieces.AddRange([$"mask_{number}_{gender}", $"sock_{number}_{gender}"]);
        // Numbers 0, 4 and 5 get ear_1, ear_2 and ear_3; Max lifts the -2 that 0 would give to 1.
        if (number is 0 or 4 or 5)
            pieces.Add($"ear_{Math.Max(number - 2, 1)}_{gender}");
        return [.. pieces];
    }
}
