/*
 * Builds small models from lathed parts, tubes and boxes, and turns them into sprites. The table
 * maps a part and a number to a method that adds its shape to a MeshBuilder. The first use of the
 * sprites draws the whole table in parallel, and later lookups read the finished dictionary.
 * Prepare starts that work early, and PictureOf waits for it if it is still running. The shape
 * methods share the builder's Color and Place: a color stays set until the next one, while Place
 * has to be back at identity before the next part.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Models and pictures of the resources that players spend on upgrades. Each is found by the short name of the upgraded part and the number
/// of the resource. The models are about a meter in size.
/// </summary>
public static class ResourceModels
{
    static readonly Color Steel = new(0.66f, 0.7f, 0.76f);
    static readonly Color Dark = new(0.2f, 0.22f, 0.26f);
    static readonly Color Brass = new(0.86f, 0.62f, 0.26f);
    static readonly Color Copper = new(0.83f, 0.45f, 0.28f);
    static readonly Color Rubber = new(0.12f, 0.125f, 0.14f);
    static readonly Color Blue = new(0.1f, 0.36f, 0.86f);
    static readonly Color Red = new(0.82f, 0.16f, 0.12f);

    /// <summary>
    /// An entry here is all that a new picture needs. A repeated key would silently replace the
    /// earlier entry, because the initializer assigns by index.
    /// </summary>
    static readonly Dictionary<(string Part, int Number), Action<MeshBuilder>> Shapes = new()
    {
        [("eng", 1)] = Piston,
        [("eng", 2)] = Camshaft,
        [("eng", 3)] = Crankshaft,
        [("eng", 4)] = CylinderHead,
        [("tr", 1)] = Tire,
        [("tr", 2)] = Cord,
        [("tr", 3)] = Belt,
        [("tr", 4)] = Valve,
        [("exh", 1)] = Pipe,
        [("exh", 2)] = Manifold,
        [("exh", 3)] = Muffler,
        [("exh", 4)] = Catalyst,
        [("gr", 1)] = static b => Cog(b, 0.5f, 16, 0.2f, Steel),
        [("gr", 2)] = Clutch,
        [("gr", 3)] = Shaft,
        [("gr", 4)] = SynchroRing,
        [("nr", 1)] = Nozzle,
        [("nr", 2)] = Hose,
        [("nr", 3)] = Solenoid,
        [("nr", 4)] = Bottle,
    };

    /// <summary>
    /// Lazy runs this once, even if several threads ask at the same time. It also delays the
    /// drawing until Standing and Facing, which are declared further down, have their values. The
    /// shapes can run in parallel because each gets its own builder and only reads the static
    /// fields.
    /// </summary>
    static readonly Lazy<Dictionary<(string, int), Sprite>> sprites = new(static () =>
        Shapes
            .AsParallel()
            .Select(static one => (one.Key, Picture: Draw(one.Key, one.Value)))
            .ToDictionary(static one => one.Key, static one => one.Picture)
    );

    /// <summary>Draws the pictures in the background, before the first page needs one.</summary>
    public static void Prepare() => _ = Background.Run(static () => sprites.Value.Count);

    /// <summary>Returns the picture of a resource, or null if there is no such resource.</summary>
    public static Sprite? PictureOf(string part, int number) => sprites.Value.GetValueOrDefault((part, number));

    /// <summary>
    /// The shape must set at least one color other than white. Otherwise Build returns no vertex
    /// colors, and MeshPicture needs them.
    /// </summary>
    static Sprite Draw((string Part, int Number) key, Action<MeshBuilder> shape)
    {
        var builder = new MeshBuilder();
        shape(builder);
        // The right factor applies first: the model turns by −0.65 rad about y, which brings its
        // +x end toward the camera, and then tips by 0.45 rad about x, which shows its top.
        // Details on the +x, +y and +z sides are therefore the visible ones.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.45f) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, -0.65f);
        var name = key.Part + key.Number;
        return new(MeshPicture.Draw(builder.Build(name).Mesh, turn, name)) { Name = name };
    }

    // ---- Helpers: lathed parts lie along x unless they are placed as Standing or Facing ----

    static readonly Matrix4x4 Standing = Matrix4x4.CreateRotationZ(MathF.PI / 2f);
    /// <summary>
    /// Turns +x into +z, so larger profile positions come nearer to the viewer. Standing turns +x
    /// into +y in the same way, so there they are higher up.
    /// </summary>
    static readonly Matrix4x4 Facing = Matrix4x4.CreateRotationY(-MathF.PI / 2f);

    /// <summary>
    /// Reads the profile as pairs of position along the axis and radius. The radius of an open end
    /// is not closed off: a solid part starts and ends at radius 0, and a ring with a bore repeats
    /// its first pair at the end.
    /// </summary>
    static void AddLathe(MeshBuilder b, Color color, Matrix4x4 transform, params ReadOnlySpan<float> profile)
    {
        Span<Vector2> points = stackalloc Vector2[profile.Length / 2];
        for (var i = 0; i < points.Length; i++)
            points[i] = new(profile[2 * i], profile[2 * i + 1]);
        b.Color = color;
        b.Place = transform;
        b.Lathe(points, 40);
        // Bar and the boxes use whatever Place is set, so it must not keep this part's transform.
        b.Place = Matrix4x4.Identity;
    }

    /// <summary>
    /// The two points at radius 0 close the ends with flat discs.
    /// </summary>
    static void Rod(MeshBuilder b, Color color, float from, float to, float radius, Matrix4x4 transform) =>
        AddLathe(b, color, transform, from, 0f, from, radius, to, radius, to, 0f);

    static void Bar(MeshBuilder b, Color color, float radius, params ReadOnlySpan<Vector3> path)
    {
        b.Color = color;
        b.Tube(path, radius, 16);
    }

    /// <summary>
    /// Matrices apply from left to right, so Standing * At(…) turns a part about the origin first
    /// and then moves it.
    /// </summary>
    static Matrix4x4 At(float x, float y, float z) => Matrix4x4.CreateTranslation(x, y, z);

    // ---- Engine ----

    static void Piston(MeshBuilder b)
    {
        // The two dips from radius 0.38 to 0.34 cut ring grooves, each 0.04 wide. The profile runs
        // from −0.3 to 0.32 and is raised by 0.2, so the part spans y = −0.1 to 0.52.
        AddLathe(
            b,
            Steel,
            Standing * At(0f, 0.2f, 0f),
            -0.3f,
            0f,
            -0.3f,
            0.38f,
            0.08f,
            0.38f,
            0.08f,
            0.34f,
            0.12f,
            0.34f,
            0.12f,
            0.38f,
            0.17f,
            0.38f,
            0.17f,
            0.34f,
            0.21f,
            0.34f,
            0.21f,
            0.38f,
            0.3f,
            0.38f,
            0.32f,
            0.34f,
            0.32f,
            0f
        );
        // Reaches 0.4 along z, which is 0.02 beyond the piston's radius, so its end stays visible.
        Rod(b, Dark, -0.4f, 0.4f, 0.1f, Facing * At(0f, 0.08f, 0f));
        b.Color = Dark;
        b.TaperedBox(new(0f, -0.35f, 0f), new(0.2f, 0.6f, 0.1f), new(0.7f, 1f));
        AddLathe(b, Dark, Facing * At(0f, -0.72f, 0f), -0.08f, 0.12f, -0.08f, 0.23f, 0.08f, 0.23f, 0.08f, 0.12f, -0.08f, 0.12f);
    }

    static void Camshaft(MeshBuilder b)
    {
        Rod(b, Steel, -0.85f, 0.85f, 0.075f, Matrix4x4.Identity);
        for (var i = 0; i < 6; i++)
        {
            // Successive cams are 2.1 rad apart, about 120°, so every third one points nearly the
            // same way.
            var (x, (sin, cos)) = (-0.66f + i * 0.25f, MathF.SinCos(i * 2.1f));
            Rod(b, Steel, -0.05f, 0.05f, 0.16f, At(x, 0f, 0f));
            // The smaller disc is 0.13 off the axis and reaches 0.13 + 0.1 = 0.23, so it forms a
            // lobe 0.07 beyond the round base of 0.16.
            Rod(b, Steel, -0.05f, 0.05f, 0.1f, At(x, cos * 0.13f, sin * 0.13f));
        }
        // Cog builds around z. This quarter turn takes +z to +x, so the wheel sits on the shaft
        // with its dark ring at the outer end.
        Cog(b, 0.26f, 14, 0.08f, Brass, Matrix4x4.CreateRotationY(MathF.PI / 2f) * At(0.83f, 0f, 0f));
    }

    static void Crankshaft(MeshBuilder b)
    {
        for (var i = 0; i < 4; i++)
        {
            // The outer two pins are up and the inner two down. They sit at x = −0.6, −0.2, 0.2
            // and 0.6, with the main bearings halfway between them.
            var (x, up) = (-0.6f + i * 0.4f, i is 0 or 3 ? 1f : -1f);
            Rod(b, Steel, -0.12f, 0.12f, 0.1f, At(x - 0.2f, 0f, 0f));
            Rod(b, Brass, -0.1f, 0.1f, 0.09f, At(x, up * 0.2f, 0f));
            // Rod has left Brass as the current color, so it must be set again for the boxes.
            b.Color = Dark;
            foreach (var side in (float[])[-0.1f, 0.1f])
            {
                b.Box(new(x + side, up * 0.04f, 0f), new(0.06f, 0.46f, 0.2f));
                b.Box(new(x + side, -up * 0.2f, 0f), new(0.06f, 0.16f, 0.38f));
            }
        }
        // The loop places a bearing only to the left of each pin, so the last one is added here
        // and made longer to carry the flywheel.
        Rod(b, Steel, -0.1f, 0.25f, 0.1f, At(0.8f, 0f, 0f));
        Rod(b, Dark, 0f, 0.08f, 0.3f, At(0.95f, 0f, 0f));
    }

    static void CylinderHead(MeshBuilder b)
    {
        b.Color = Steel;
        b.Box(new(0f, 0f, 0f), new(1.5f, 0.32f, 0.7f));
        b.Color = Red;
        b.TaperedBox(new(0f, 0.25f, 0f), new(1.36f, 0.2f, 0.5f), new(0.96f, 0.8f));
        for (var i = 0; i < 4; i++)
        {
            // The discs start at z = 0.35, half the block's depth of 0.7, and so stand out 0.03
            // from its front.
            Rod(b, Dark, 0f, 0.03f, 0.12f, Facing * At(-0.54f + i * 0.36f, 0f, 0.35f));
            Rod(b, Steel, 0f, 0.12f, 0.05f, Standing * At(-0.54f + i * 0.36f, 0.34f, 0f));
        }
    }

    // ---- Tires ----

    static void Tire(MeshBuilder b)
    {
        AddLathe(
            b,
            Rubber,
            Facing,
            -0.2f,
            0.34f,
            -0.22f,
            0.46f,
            -0.17f,
            0.56f,
            -0.07f,
            0.57f,
            -0.07f,
            0.54f,
            -0.04f,
            0.54f,
            -0.04f,
            0.57f,
            0.04f,
            0.57f,
            0.04f,
            0.54f,
            0.07f,
            0.54f,
            0.07f,
            0.57f,
            0.17f,
            0.56f,
            0.22f,
            0.46f,
            0.2f,
            0.34f,
            -0.2f,
            0.34f
        );
        // An open strip up to 0.009 in front of the sidewall, on the +z side only, since that is
        // the one in view.
        AddLathe(b, Red, Facing, 0.214f, 0.49f, 0.222f, 0.47f, 0.218f, 0.45f);
    }

    static void Cord(MeshBuilder b)
    {
        AddLathe(
            b,
            Dark,
            Standing,
            -0.5f,
            0f,
            -0.5f,
            0.42f,
            -0.42f,
            0.42f,
            -0.42f,
            0.16f,
            0.42f,
            0.16f,
            0.42f,
            0.42f,
            0.5f,
            0.42f,
            0.5f,
            0f
        );
        // 12 turns of 24 points. A turn rises by 0.76 / 12 ≈ 0.063, less than the cord's thickness
        // of 0.076, so the windings touch without gaps. The ends stay between the flanges at
        // ±0.42.
        var path = new Vector3[12 * 24];
        for (var i = 0; i < path.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            path[i] = new(cos * 0.33f, -0.38f + 0.76f * i / path.Length, sin * 0.33f);
        }
        Bar(b, Brass, 0.038f, path);
    }

    static void Belt(MeshBuilder b)
    {
        AddLathe(b, Steel, Facing, -0.2f, 0.5f, -0.2f, 0.55f, 0.2f, 0.55f, 0.2f, 0.5f, -0.2f, 0.5f);
        // Strips 0.05 wide with gaps of 0.03. The first starts at −0.17 and the last ends at 0.2,
        // the edge of the hoop. Their profiles are open because both ends rest on its surface.
        for (var i = 0; i < 5; i++)
            AddLathe(
                b,
                i % 2 == 0 ? Brass : Steel,
                Facing,
                -0.17f + i * 0.08f,
                0.55f,
                -0.17f + i * 0.08f,
                0.565f,
                -0.12f + i * 0.08f,
                0.565f,
                -0.12f + i * 0.08f,
                0.55f
            );
    }

    static void Valve(MeshBuilder b)
    {
        AddLathe(b, Rubber, Standing, -0.6f, 0f, -0.6f, 0.3f, -0.5f, 0.3f, -0.42f, 0.18f, -0.05f, 0.13f, -0.05f, 0f);
        AddLathe(b, Brass, Standing, -0.05f, 0f, -0.05f, 0.1f, 0.3f, 0.1f, 0.3f, 0f);
        // Starts at 0.22, below the end of the brass stem at 0.3, so the cap covers the stem's
        // top.
        AddLathe(b, Dark, Standing, 0.22f, 0f, 0.22f, 0.14f, 0.5f, 0.14f, 0.56f, 0.08f, 0.56f, 0f);
    }

    // ---- Exhaust ----

    static void Pipe(MeshBuilder b)
    {
        var path = new Vector3[20];
        for (var i = 0; i < path.Length; i++)
        {
            var share = i / 19f;
            // The tanh runs from −3 to 3, where it is almost flat. The pipe therefore ends nearly
            // parallel to x at y ≈ ±0.28, and the flange and the tip can be placed there without a
            // tilt.
            path[i] = new(-0.8f + 1.6f * share, 0.28f * MathF.Tanh((share - 0.5f) * 6f), 0f);
        }
        Bar(b, Steel, 0.13f, path);
        Rod(b, Dark, -0.03f, 0.03f, 0.24f, At(-0.8f, -0.28f, 0f));
        // The profile turns back inside at the wide end, which gives the tip a wall and an open
        // mouth. At radius 0.12 it ends just inside the pipe's 0.13.
        AddLathe(b, Steel, At(0.8f, 0.28f, 0f), -0.05f, 0.15f, 0.2f, 0.19f, 0.2f, 0.15f, -0.05f, 0.12f);
    }

    static void Manifold(MeshBuilder b)
    {
        b.Color = Dark;
        b.Box(new(0f, 0.45f, 0f), new(1.5f, 0.08f, 0.3f));
        for (var i = 0; i < 4; i++)
        {
            var from = new Vector3(-0.57f + i * 0.38f, 0.45f, 0f);
            var path = new Vector3[14];
            for (var step = 0; step < path.Length; step++)
            {
                var share = step / 13f;
                // Smoothstep has no slope at either end, so the pipes leave the flange and enter
                // the collector without a sideways lean.
                var ease = share * share * (3f - 2f * share);
                // The pipes converge from 0.38 apart to 0.09 apart, and bulge toward the viewer by
                // up to 0.25 halfway down.
                path[step] = new(float.Lerp(from.X, (i - 1.5f) * 0.09f, ease), 0.45f - 0.9f * share, 0.25f * MathF.Sin(share * MathF.PI));
            }
            Bar(b, i % 2 == 0 ? Copper : Brass, 0.1f, path);
        }
        // Its rim is at y = −0.5 + 0.08 = −0.42, above the pipe ends at −0.45, so it hides them.
        AddLathe(b, Steel, Standing * At(0f, -0.5f, 0f), -0.25f, 0f, -0.25f, 0.13f, -0.05f, 0.16f, 0.08f, 0.24f, 0.08f, 0f);
    }

    static void Muffler(MeshBuilder b)
    {
        b.Color = Steel;
        b.Pod(Vector3.Zero, new(1.2f, 0.5f, 0.7f), 5f, 32, 16);
        foreach (var x in (float[])[-0.35f, 0f, 0.35f])
            AddLathe(
                b,
                Dark,
                At(x, 0f, 0f) * Matrix4x4.CreateScale(1f, 0.74f, 1f),
                -0.02f,
                0.34f,
                -0.02f,
                0.36f,
                0.02f,
                0.36f,
                0.02f,
                0.34f
            );
        // The pipes start at ±0.5, inside the body that is 1.2 long, so no gap shows where they
        // enter.
        Rod(b, Steel, -0.95f, -0.5f, 0.1f, Matrix4x4.Identity);
        foreach (var z in (float[])[-0.16f, 0.16f])
            AddLathe(b, Steel, At(0f, 0f, z), 0.5f, 0.1f, 0.95f, 0.1f, 0.95f, 0.07f, 0.5f, 0.07f);
    }

    static void Catalyst(MeshBuilder b)
    {
        AddLathe(
            b,
            Steel,
            Matrix4x4.Identity,
            -0.9f,
            0f,
            -0.9f,
            0.13f,
            -0.6f,
            0.13f,
            -0.42f,
            0.3f,
            0.42f,
            0.3f,
            0.6f,
            0.13f,
            0.9f,
            0.13f,
            0.9f,
            0f
        );
        // The bands cover 0.32 to 0.4 on each side, within the straight part of the body that ends
        // at ±0.42.
        foreach (var x in (float[])[-0.36f, 0.36f])
            AddLathe(b, Copper, At(x, 0f, 0f), -0.04f, 0.3f, -0.04f, 0.33f, 0.04f, 0.33f, 0.04f, 0.3f);
        // Starts at 0.25, below the body's surface at 0.3, so that it joins without a gap.
        Rod(b, Brass, 0.25f, 0.5f, 0.06f, Standing);
    }

    // ---- Gearbox ----

    static void Cog(MeshBuilder b, float radius, int teeth, float width, Color color, Matrix4x4? at = null)
    {
        // The wheel is made around z, centered on the origin, and only then moved by this
        // transform.
        var transform = at ?? Matrix4x4.Identity;
        AddLathe(
            b,
            color,
            Facing * transform,
            -width / 2f,
            radius * 0.3f,
            -width / 2f,
            radius * 0.84f,
            width / 2f,
            radius * 0.84f,
            width / 2f,
            radius * 0.3f,
            -width / 2f,
            radius * 0.3f
        );
        // A dark ring raised 0.01 on the +z side, so that it passes the depth test against the
        // disc behind it.
        AddLathe(
            b,
            Dark,
            Facing * transform,
            width / 2f,
            radius * 0.4f,
            width / 2f + 0.01f,
            radius * 0.42f,
            width / 2f + 0.01f,
            radius * 0.66f,
            width / 2f,
            radius * 0.68f
        );
        b.Color = color;
        for (var i = 0; i < teeth; i++)
        {
            // The teeth are already laid out around z, so unlike the lathed disc they need no
            // Facing. The turn about z must come before the transform, or the teeth would circle
            // the wrong center.
            b.Place = Matrix4x4.CreateRotationZ(i * MathF.Tau / teeth) * transform;
            // The width is divided by the number of teeth, like the pitch of about 6.28 × radius /
            // teeth, so the gaps keep their proportion for any count.
            b.TaperedBox(new(0f, radius * 0.92f, 0f), new(radius * 3.4f / teeth, radius * 0.2f, width), new(0.6f, 1f));
        }
        b.Place = Matrix4x4.Identity;
    }

    static void Clutch(MeshBuilder b)
    {
        AddLathe(b, Copper, Facing, -0.04f, 0.3f, -0.04f, 0.58f, 0.04f, 0.58f, 0.04f, 0.3f);
        // Reaches radius 0.34 and is thicker than the copper disc, so it covers that disc's open
        // inner edge at 0.3.
        AddLathe(b, Steel, Facing, -0.05f, 0.08f, -0.05f, 0.34f, 0.06f, 0.34f, 0.06f, 0.08f, -0.05f, 0.08f);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            b.Color = i % 2 == 0 ? Red : Blue;
            // The offset points along the turned y axis, so each spring lies at radius 0.22 with
            // its long side across the radius. For i = 0 it is at (0, 0.22).
            b.Place = Matrix4x4.CreateRotationZ(i * MathF.Tau / 6f) * At(-sin * 0.22f, cos * 0.22f, 0.07f);
            b.Pod(Vector3.Zero, new(0.15f, 0.08f, 0.08f), 3f, 16, 8);
        }
        b.Place = Matrix4x4.Identity;
        AddLathe(b, Dark, Facing, 0f, 0.07f, 0.14f, 0.1f, 0.14f, 0.07f);
    }

    static void Shaft(MeshBuilder b)
    {
        Rod(b, Steel, -0.9f, 0.9f, 0.08f, Matrix4x4.Identity);
        // All three wheels get 14 teeth whatever their size. The quarter turn lays their axes
        // along the shaft.
        foreach (var (x, size, color) in ((float, float, Color)[])[(-0.5f, 0.34f, Steel), (-0.05f, 0.26f, Brass), (0.42f, 0.4f, Steel)])
            Cog(b, size, 14, 0.16f, color, Matrix4x4.CreateRotationY(MathF.PI / 2f) * At(x, 0f, 0f));
    }

    static void SynchroRing(MeshBuilder b)
    {
        // The outside narrows from 0.5 at the back to 0.46 at the front, and the teeth below sit
        // toward the wider back.
        AddLathe(b, Brass, Facing, -0.1f, 0.4f, -0.1f, 0.5f, 0.1f, 0.46f, 0.1f, 0.4f, -0.1f, 0.4f);
        b.Color = Brass;
        for (var i = 0; i < 30; i++)
        {
            b.Place = Matrix4x4.CreateRotationZ(i * MathF.Tau / 30f);
            b.TaperedBox(new(0f, 0.53f, -0.04f), new(0.07f, 0.07f, 0.1f), new(0.4f, 1f));
        }
        b.Place = Matrix4x4.Identity;
    }

    // ---- Nitro ----

    static void Nozzle(MeshBuilder b)
    {
        AddLathe(b, Brass, Standing, -0.6f, 0f, -0.6f, 0.07f, -0.3f, 0.2f, -0.05f, 0.2f, -0.05f, 0f);
        b.Color = Steel;
        // Three boxes turned by 60° merge into a hexagon, each making two opposite sides. This
        // works because 0.52 / 0.3 ≈ √3. They span y = −0.05 to 0.19, exactly between the two
        // lathed parts.
        for (var i = 0; i < 3; i++)
        {
            b.Place = Matrix4x4.CreateRotationY(i * MathF.PI / 3f);
            b.Box(new(0f, 0.07f, 0f), new(0.52f, 0.24f, 0.3f));
        }
        b.Place = Matrix4x4.Identity;
        AddLathe(b, Blue, Standing, 0.19f, 0f, 0.19f, 0.17f, 0.4f, 0.17f, 0.46f, 0.11f, 0.62f, 0.11f, 0.62f, 0f);
    }

    static void Hose(MeshBuilder b)
    {
        var path = new Vector3[60];
        for (var i = 0; i < path.Length; i++)
        {
            // Two full turns over 59 steps, so both the first and the last point are at the
            // bottom, where the hose runs along x. The fittings below can therefore lie along x
            // too.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau * 2f / 59f - MathF.PI / 2f);
            // The drift of 0.004 per point in x and the rise in z keep the second turn from
            // running through the first.
            path[i] = new(cos * 0.5f + (i - 30f) * 0.004f, sin * 0.42f, -0.3f + 0.6f * i / 59f);
        }
        Bar(b, Blue, 0.085f, path);
        foreach (var end in (Vector3[])[path[0], path[^1]])
            Rod(b, Steel, -0.14f, 0.14f, 0.12f, At(end.X, end.Y, end.Z));
    }

    static void Solenoid(MeshBuilder b)
    {
        AddLathe(b, Dark, Standing, -0.2f, 0f, -0.2f, 0.34f, 0.4f, 0.34f, 0.44f, 0.28f, 0.44f, 0f);
        // A sleeve 0.015 outside the body. Its ends meet the body at radius 0.34, so it needs no
        // inner wall.
        AddLathe(b, Copper, Standing, -0.06f, 0.34f, -0.06f, 0.355f, 0.26f, 0.355f, 0.26f, 0.34f);
        b.Color = Steel;
        b.Box(new(0f, -0.36f, 0f), new(0.62f, 0.32f, 0.5f));
        Rod(b, Brass, -0.5f, 0.5f, 0.1f, At(0f, -0.36f, 0f));
        // Both wires start at y = 0.42, just below the top of the body at 0.44, so they seem to
        // come out of it.
        Bar(b, Red, 0.03f, new(0.1f, 0.42f, 0f), new(0.14f, 0.62f, 0f), new(0.3f, 0.74f, 0f), new(0.5f, 0.74f, 0f));
        Bar(b, Blue, 0.03f, new(0f, 0.42f, 0.1f), new(0.04f, 0.56f, 0.1f), new(0.2f, 0.64f, 0.1f), new(0.45f, 0.62f, 0.1f));
    }

    static void Bottle(MeshBuilder b)
    {
        AddLathe(b, Blue, Standing, -0.7f, 0f, -0.7f, 0.2f, -0.64f, 0.28f, 0.3f, 0.28f, 0.42f, 0.22f, 0.48f, 0.12f, 0.52f, 0.1f, 0.52f, 0f);
        // The label lies 0.002 to 0.005 outside the bottle's radius of 0.28. At the same depth it
        // would lose, because MeshPicture keeps the sample drawn first.
        AddLathe(b, new(0.92f, 0.94f, 0.97f), Standing, -0.36f, 0.282f, -0.36f, 0.285f, 0.02f, 0.285f, 0.02f, 0.282f);
        AddLathe(b, Steel, Standing, 0.5f, 0f, 0.5f, 0.1f, 0.66f, 0.1f, 0.66f, 0f);
        // Starts inside the neck, whose radius is 0.1, and sticks out 0.14 toward +x, the side
        // turned to the viewer.
        Rod(b, Brass, -0.04f, 0.24f, 0.06f, At(0f, 0.6f, 0f));
        Rod(b, Red, 0.66f, 0.74f, 0.13f, Standing);
    }
}
