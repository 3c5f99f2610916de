namespace ZarnCharacter;

public interface ICharacterHeightListener
{
    /// <param name="standing">Metres, upright.</param>
    void OnStandingHeight(float standing);

    /// <param name="current">Metres, as he crouches or stands now.</param>
    void OnCurrentHeight(float current);
}
