using System.Numerics;

namespace ZarnCharacter.Graph;

/// <remarks>Helpers for actions, extensions, and expressions.</remarks>
public sealed partial class State
{
    /// <summary>Distance of the look target when the character looks in a direction, in meters.</summary>
    const float LookDistance = 100f;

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

    internal void LookAlong(Vector3 direction) => Actor?.InputLook(Position + direction * LookDistance);

    /// <summary>Looks toward a position or an object, or in a direction such as left, relative to the movement.</summary>
    internal void Face(in Value facing, Vector3 movement)
    {
        if (GetFacing(facing, movement, out var direction))
            LookAlong(direction);
    }

    internal void Face(in Value facing) => Face(facing, Actor?.MoveDirection ?? default);

    /// <summary>Cancels the walk to the current destination, and moves in this direction for one frame.</summary>
    internal void Move(Vector3 direction, in Value speed)
    {
        Actor?.InputStopMoving();
        Actor?.InputMovement(new(direction with { Y = 0f }, MagnitudeOf(speed)));
    }

    /// <summary>Finds actors by their team, relative to this character's side. The next search overwrites the results.</summary>
    internal ReadOnlySpan<BaseActor> FindActors(Vector3 position, float radius, ActorTeam team, bool includesDead, bool includesSelf)
    {
        var ignored = includesSelf ? null : Actor;
        var all = includesDead ? AIUtil.FindActorsIncludingDead(position, radius, ignored) : AIUtil.FindActors(position, radius, ignored);
        if (found.Length < all)
            found = new BaseActor[all * 2];
        var count = 0;
        foreach (var one in AIUtil.Found[..all])
            if (AIUtil.CompareTeams(Actor, one, team))
                found[count++] = one;
        return found.AsSpan(0, count);
    }

    /// <summary>Finds a suitable weapon: the current one, or else the first in the inventory.</summary>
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
