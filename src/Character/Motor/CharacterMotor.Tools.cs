namespace ZarnCharacter;

/// <remarks>Tools: flashlight, phone, and radio.</remarks>
public sealed partial class CharacterMotor
{
    [Runtime]
    internal readonly TimedAction ToolUse = new(0.5f);

    [Runtime]
    bool isAlternateUse;

    [Runtime]
    bool isUseSustained;

    [Runtime]
    bool hasUsedTool;

    [Runtime]
    bool wasToolRequested;

    bool UsesAimingTool =>
        ToolUse.IsUnderWay && equippedWeapon.Tool is { } tool && (isAlternateUse ? tool.HasAlternateAiming : tool.HasAiming);

    public void InputUseToolAlternate() => InputUseTool(true);

    /// <summary>Uses the tool. Call this every frame for as long as the use should last.</summary>
    public void InputUseTool(bool isAlternate)
    {
        if (ActiveGun is not null)
        {
            InputFire();
            return;
        }
        if (ToolUse.IsUnderWay)
        {
            wasToolRequested = isAlternate == isAlternateUse;
            return;
        }
        if (equippedWeapon.Tool is null || WeaponEquipState is not (WeaponEquipState.equipping or WeaponEquipState.equipped))
            return;
        isAlternateUse = isAlternate;
        isUseSustained = true;
        wasToolRequested = true;
        hasUsedTool = false;
        ToolUse.Begin();
    }

    /// <summary>Called at the moment of the animation at which the tool is used.</summary>
    public void InputUseWeapon()
    {
        if (!ToolUse.IsUnderWay || hasUsedTool || equippedWeapon.Tool is not { } tool)
            return;
        hasUsedTool = true;
        tool.Use(this, isAlternateUse);
        foreach (var listener in toolListeners)
            listener.OnToolUsed(isAlternateUse);
        (isAlternateUse ? UsedToolAlternate : UsedTool).Invoke();
        isUseSustained &= isAlternateUse ? tool.IsAlternateContinuous : tool.IsContinuous;
    }

    void UpdateTool()
    {
        if (!ToolUse.IsUnderWay)
            return;
        if (equippedWeapon.Tool is not { } tool)
        {
            ToolUse.End();
            return;
        }
        if (ToolUse.Advance())
            InputUseWeapon();
        isUseSustained &= wasToolRequested;
        wasToolRequested = false;
        if (!ToolUse.IsShown || internalIsToolAnimation)
            tool.ContinuousUse(this, isAlternateUse);
        if (hasUsedTool && !isUseSustained)
            ToolUse.End();
    }
}
