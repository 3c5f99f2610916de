/*
 * Checks the scene's test keys once a frame and passes them on to the squad, the player, the sun
 * or an extra camera. FightScene sets Player, Squad and Sun when it adds the component, and
 * OnFrame uses them without checking. Put moves the player, and Meet uses it to arrange an
 * encounter with a single officer. Only the overview camera and the choice of night or evening are
 * remembered between frames.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>Keys that control the fight in <see cref="FightScene"/>.</summary>
sealed class FightKeys : Component
{
    static readonly Vector3 middle = new(-3f, 0f, 0f);
    /// <summary>
    /// Inside the cell without a door that FightScene.Enclose builds, so it must move if those
    /// walls do.
    /// </summary>
    static readonly Vector3 hidden = new(15f, 0f, -23f);

    /// <summary>Position of the single fighter for F9 to F12.</summary>
    static readonly Vector3 post = new(-13f, 0f, 12.3f);

    /// <summary>
    /// For F9 to F12: distance between the player and a single fighter, in meters, and whether the fighter's back is turned.
    /// </summary>
    static readonly (float Distance, bool IsBehind)[] meetings = [(5f, true), (18f, true), (24f, false), (26f, false)];

    [Authored]
    public CharacterMotor Player = null!;

    [Authored]
    public Squad Squad = null!;

    [Authored]
    public Light Sun = null!;

    [Runtime]
    Camera? overview;

    [Runtime]
    bool isNight;

    static bool IsPressed(Key key) => Game.Current.Input[key].WentDown;

    protected override void OnFrame()
    {
        // The values of the function keys follow one another, so F1 + 1 is F2. The loop over
        // meetings relies on this too: F11 is entry 2, at 24 m.
        for (var level = 0; level < 3; level++)
            if (IsPressed(Key.F1 + level))
                Squad.Choose(level);
        if (IsPressed(Key.F4))
            LookFromAbove();
        // Pressing F5 again finds the autopilot already there and adds no second one.
        if (IsPressed(Key.F5))
            Player.SceneObject.GetOrAddComponent<WalkerAutopilot>();
        if (IsPressed(Key.H))
            Squad.IsQuiet = !Squad.IsQuiet;
        if (IsPressed(Key.F6))
            Put(middle);
        if (IsPressed(Key.F7))
            Put(hidden);
        for (var i = 0; i < meetings.Length; i++)
            if (IsPressed(Key.F9 + i))
                Meet(meetings[i].Distance, meetings[i].IsBehind);
        // The rest of the method belongs to F8 alone, so other keys have to be handled above this
        // line.
        if (!IsPressed(Key.F8))
            return;
        isNight = !isNight;
        (isNight ? TimeOfDay.Night : TimeOfDay.Evening).Apply(Sun);
        // The brains are told only at the moment of the change, separately from the light itself.
        foreach (var brain in Squad.Brains)
            if (isNight)
                brain.Message("OnNeedLight");
            else
                brain.Message("OnDontNeedLight");
    }

    void Put(Vector3 position)
    {
        // Comes before the move, so that the player isn't still attached to a cover that is now
        // far away.
        Player.InputLeaveCover();
        Player.Transform.Position = position;
    }

    void Meet(float distance, bool isBehind)
    {
        // The player stands on the +x side of the post. A yaw of 90 degrees looks along +x, toward
        // the player, and -90 looks away. Even 26 m ends at x = 13, inside the yard, whose side
        // walls are 17 m from the middle.
        Put(post + new Vector3(distance, 0f, 0f));
        Squad.Post(post, isBehind ? -90f : 90f);
    }

    void LookFromAbove()
    {
        // F4 works as a switch. The field isn't cleared here, so the next press depends on a
        // destroyed camera testing as false.
        if (overview)
        {
            Destroy(overview.SceneObject);
            return;
        }
        var holder = new SceneObject("Overview");
        holder.Transform.Position = new(-15f, 13f, -16f);
        holder.Transform.LookAt(new(1f, 0f, 4f));
        overview = holder.AddComponent<Camera>(static c => (c.FieldOfView, c.Depth) = (50f, 10f));
    }
}
