namespace ZarnCharacter;

/// <summary>Receives the alerts that the <see cref="AIListener"/> on the same object hears.</summary>
public interface IAlertListener
{
    void OnAlert(GeneratedAlert alert);
}
