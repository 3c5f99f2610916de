namespace ZarnCharacter;

/// <summary>Something that can be hit.</summary>
public interface IHitListener
{
    void OnHit(Hit hit);
}
