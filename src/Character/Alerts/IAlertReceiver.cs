namespace ZarnCharacter;

/// <summary>Is told of every alert whose range reaches its object, however well that one hears.</summary>
public interface IAlertReceiver
{
    void Hear(GeneratedAlert alert);
}
