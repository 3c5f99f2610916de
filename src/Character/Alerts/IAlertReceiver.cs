namespace ZarnCharacter;

/// <summary>Receives every alert whose range includes its object, even without an <see cref="AIListener"/>.</summary>
public interface IAlertReceiver
{
    void Hear(GeneratedAlert alert);
}
