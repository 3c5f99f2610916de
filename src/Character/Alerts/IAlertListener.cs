namespace ZarnCharacter;

/// <summary>Hears by the ears of the <see cref="AIListener"/> on its object.</summary>
public interface IAlertListener
{
    void OnAlert(GeneratedAlert alert);
}
