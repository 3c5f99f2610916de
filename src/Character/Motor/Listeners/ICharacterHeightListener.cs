namespace ZarnCharacter;

public interface ICharacterHeightListener
{
    /// <param name="standing">Height when standing, in meters.</param>
    void OnStandingHeight(float standing);

    /// <param name="current">Current height, in meters; lower when crouching.</param>
    void OnCurrentHeight(float current);
}
