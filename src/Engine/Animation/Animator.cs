namespace ZarnEngine;

/// <summary>Moves the bones below its object through states that follow its parameters.</summary>
public sealed partial class Animator : Component
{
    [Runtime] readonly Dictionary<string, float> parameters = [];

    public bool GetBool(string name) => GetFloat(name) != 0f;
    public int GetInteger(string name) => (int)GetFloat(name);
    public float GetFloat(string name) => parameters.GetValueOrDefault(name);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1f : 0f);
    public void SetInteger(string name, int value) => SetFloat(name, value);
    public void SetFloat(string name, float value) => parameters[name] = value;

    /// <summary>True until a state has used it.</summary>
    public void SetTrigger(string name) => SetBool(name, true);
    public void ResetTrigger(string name) => SetBool(name, false);
}
