using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>What actions, extensions and expressions have in common.</summary>
public sealed partial class State
{
    /// <summary>Metres away that somebody looks who looks into a direction.</summary>
    const float FarAway = 100f;

    BaseActor[] found = new BaseActor[16];
    CharacterInventory? inventory;

    public static float MagnitudeOf(CharacterSpeed speed) =>
        speed switch
        {
            CharacterSpeed.Walk => 0.5f,
            CharacterSpeed.Sprint => 2f,
            _ => 1f,
        };

    internal float MagnitudeOf(in Value speed) => MagnitudeOf(Dereference(speed).Speed);

    internal void LookAlong(Vector3 direction) => Actor?.InputLook(Position + direction * FarAway);

    /// <summary>Looks as a node's facing says, on this way.</summary>
    internal void Face(in Value facing, Vector3 way)
    {
        if (GetFacing(facing, way, out var direction))
            LookAlong(direction);
    }

    internal void Face(in Value facing) => Face(facing, Actor?.MoveDirection ?? default);

    /// <summary>For this frame, wherever he was sent before.</summary>
    internal void Move(Vector3 direction, in Value speed)
    {
        Actor?.InputStopMoving();
        Actor?.InputMovement(new(direction with { Y = 0f }, MagnitudeOf(speed)));
    }

    /// <summary>Those who match the team as seen from here. The next search overwrites them.</summary>
    internal ReadOnlySpan<BaseActor> FindActors(Vector3 place, float radius, ActorTeam team, bool includesDead, bool includesSelf)
    {
        var ignored = includesSelf ? null : Actor;
        var all = includesDead ? AIUtil.FindActorsIncludingDead(place, radius, ignored) : AIUtil.FindActors(place, radius, ignored);
        if (found.Length < all)
            found = new BaseActor[all * 2];
        var count = 0;
        foreach (var one in AIUtil.Found[..all])
            if (AIUtil.CompareTeams(Actor, one, team))
                found[count++] = one;
        return found.AsSpan(0, count);
    }

    /// <summary>The weapon at hand or the first one carried that fits.</summary>
    internal bool FindWeapon(Predicate<WeaponDescription> fits, out WeaponDescription weapon)
    {
        weapon = default;
        if (Actor is not { } character)
            return false;
        if (fits(weapon = character.Weapon))
            return true;
        if (!inventory || inventory.SceneObject != character.SceneObject)
            inventory = character.GetComponent<CharacterInventory>();
        foreach (var one in inventory.Alive()?.Weapons ?? [])
            if (fits(weapon = one))
                return true;
        weapon = default;
        return false;
    }
}
