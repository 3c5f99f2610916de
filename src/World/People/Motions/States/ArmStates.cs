/*
 * Builds the layer that moves the trunk and arms: holding, loading, drawing, stowing, throwing and
 * using tools. Make gathers the states and gives the layer the transitions of Asking, which can
 * start from whichever state is running. A trigger picks an action, and its state then leads back
 * to Hold. States are linked only by name, so renaming one means changing the transitions that
 * lead to it. Where several transitions share a trigger, the narrower ones come first.
 */
using static ZarnEngine.AnimatorConditionKind;
using static ZarnWorld.Transitions;

namespace ZarnWorld;

/// <summary>States of the trunk and arms while they use items, independent of the legs.</summary>
static class ArmStates
{
    /// <summary>Duration of the transition back to holding an item, in seconds.</summary>
    const float Back = 0.18f;

    public static AnimatorLayer Make()
    {
        // With empty hands, this changes nothing.
        var hold = new AnimatorState("Hold", new HoldingMotion())
            .To("Shine", 0.22f, [Is(MotionNames.IsUsingWeapon), .. Equal(MotionNames.Tool, (int)ToolType.flashlight)])
            .To("Speak", 0.25f, [Is(MotionNames.IsUsingWeapon), .. Equal(MotionNames.Tool, (int)ToolType.radio)])
            .To(
                "Phone",
                0.25f,
                [Is(MotionNames.IsUsingWeapon), Is(MotionNames.IsAlternateUse), .. Equal(MotionNames.Tool, (int)ToolType.phone)]
            )
            .To("Film", 0.25f, [Is(MotionNames.IsUsingWeapon), .. Equal(MotionNames.Tool, (int)ToolType.phone)]);
        // While running, a pistol swings with the arm, and long weapons stay in front of the chest.
        var run = new AnimatorState("Hold running", new HoldingMotion(runs: true)).To(
            "Hold",
            0.3f,
            new AnimatorCondition(MotionNames.MovementSpeed, Below, 0.5f)
        );
        hold.To("Hold running", 0.3f, new AnimatorCondition(MotionNames.MovementSpeed, Above, 0.5f));
        // Steps aside while UsesArms is true, so that a motion of the whole body keeps the arms to
        // itself.
        var none = new AnimatorState("None", new EmptyMotion()).To("Hold", 0.22f, Not(HumanMotions.UsesArms));
        AnimatorState[] tools =
        [
            Tool("Shine", Handlings.Shine),
            Tool("Speak", Handlings.Speak),
            Tool("Phone", Handlings.Phone),
            Tool("Film", Handlings.Film),
        ];
        var layer = new AnimatorLayer("Arms", [hold, run, none, .. Loading(), .. Changing(), .. Throwing(), .. tools])
        {
            Bones = ["Spine"],
        };
        // Comes before the transitions of Asking, so UsesArms wins when a trigger such as Equip
        // arrives at the same time.
        layer.Transitions.Add(new("None", 0.18f, Is(HumanMotions.UsesArms)));
        layer.Transitions.AddRange(Asking());
        return layer;
    }

    static IEnumerable<AnimatorTransition> Asking()
    {
        // The pistol has to be tested first, since the next transition takes the same trigger with
        // any gun.
        yield return new("Load pistol", 0.18f, [On(MotionNames.LoadMagazine), .. Equal(MotionNames.GunType, (int)WeaponType.Pistol)]);
        yield return new("Load rifle", 0.18f, On(MotionNames.LoadMagazine));
        yield return new("Load shell", 0.16f, On(MotionNames.LoadBullet));
        yield return new("Pump", 0.08f, On(MotionNames.Pump));
        foreach (var name in (string[])["Draw", "Stow"])
        {
            // The state's name is put together from this word and a length: Equip with a shotgun
            // gives "Draw long", Unequip with a pistol gives "Stow short". Changing has to offer
            // states with exactly these names.
            var trigger = name == "Draw" ? MotionNames.Equip : MotionNames.Unequip;
            foreach (var gun in (WeaponType[])[WeaponType.Rifle, WeaponType.Shotgun, WeaponType.Sniper])
                yield return new(name + " long", 0.18f, [On(trigger), .. Equal(MotionNames.GunType, (int)gun)]);
            // Doesn't test the gun, so it takes whatever the three long ones leave and must come
            // after them.
            yield return new(name + " short", 0.16f, On(trigger));
        }
        // The left hand is tested first, because the transition for the right one would accept
        // both.
        yield return new("Throw left", 0.16f, On(MotionNames.ThrowGrenade), Is(MotionNames.IsThrowingLeft));
        yield return new("Throw right", 0.16f, On(MotionNames.ThrowGrenade));
        yield return new("Grenade left", 0.18f, On(MotionNames.TakeGrenade), Is(MotionNames.IsThrowingLeft));
        yield return new("Grenade right", 0.18f, On(MotionNames.TakeGrenade));
        yield return new("Speak", 0.25f, On(HumanMotions.SpeakIntoRadio));
        yield return new("Phone", 0.25f, On(HumanMotions.SpeakIntoPhone));
        yield return new("Film", 0.25f, On(HumanMotions.Film));
    }

    /// <summary>
    /// Loading a shell can stop midway on InterruptLoad, as that transition doesn't wait for the
    /// end of the motion. The other three run to their end unless the layer's own transitions cut
    /// in.
    /// </summary>
    static AnimatorState[] Loading() =>
        [
            Once("Load pistol", Handlings.LoadPistol).With(new ReloadAnimation(ReloadType.Magazine, 0.85f)).Then("Hold", Back),
            Once("Load rifle", Handlings.LoadRifle).With(new ReloadAnimation(ReloadType.Magazine, 0.85f)).Then("Hold", Back),
            Once("Load shell", Handlings.LoadShell)
                .With(new ReloadAnimation(ReloadType.Bullet))
                .To("Hold", 0.12f, On(MotionNames.InterruptLoad))
                .Then("Hold", Back),
            Once("Pump", Handlings.Pump).With(new ReloadAnimation(ReloadType.Pump)).Then("Hold", 0.1f),
        ];

    static AnimatorState[] Changing() =>
        [
            Once("Draw short", Handlings.DrawShort).With(new EquipAnimation(0.42f)).Then("Hold", 0.12f),
            Once("Draw long", Handlings.DrawLong).With(new EquipAnimation(0.44f)).Then("Hold", 0.12f),
            Once("Stow short", Handlings.StowShort).With(new UnequipAnimation(0.62f)).Then("Hold", Back),
            Once("Stow long", Handlings.StowLong).With(new UnequipAnimation(0.64f)).Then("Hold", Back),
        ];

    static AnimatorState[] Throwing()
    {
        return
        [
            Throw("Throw left", Handlings.ThrowLeft),
            Throw("Throw right", Handlings.ThrowRight),
            Held("Grenade left", Handlings.GrenadeLeft),
            Held("Grenade right", Handlings.GrenadeRight),
        ];

        static AnimatorState Throw(string name, Motion motion) =>
            Once(name, motion).With(new ThrowAnimation(), new GrenadeAnimation()).Then("Hold", Back);
        // Has no Then, so the state lasts beyond the end of its motion, until HasGrenade is false
        // or a transition of the layer, such as a throw, takes over.
        static AnimatorState Held(string name, Motion motion) => Once(name, motion).To("Hold", Back, Not(MotionNames.HasGrenade));
    }

    /// <summary>Creates a state that lasts while the motor uses the tool, or plays once if it's triggered by name.</summary>
    static AnimatorState Tool(string name, Motion motion) =>
        Once(name, motion).With(new WeaponUseAnimation(0.3f)).Then("Hold", 0.25f, Not(MotionNames.IsUsingWeapon));
}
