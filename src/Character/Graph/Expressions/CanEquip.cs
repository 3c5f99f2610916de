/*
 * Tells whether state.FindWeapon finds a weapon whose gun has the wanted type; weapons without a
 * gun never match.
 */
namespace ZarnCharacter.Graph.Expressions;

public sealed class CanEquip : BaseExpression
{
    public Value Weapon = new(WeaponType.Pistol);

    public override ValueType GetReturnType(Brain brain) => ValueType.Boolean;

    public override Value Evaluate(int id, State state)
    {
        var type = state.Dereference(Weapon).Weapon;
        return new(state.FindWeapon(weapon => weapon.Gun is { } gun && gun.Type == type, out _));
    }
}
