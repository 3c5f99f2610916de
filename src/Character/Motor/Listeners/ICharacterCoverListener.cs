namespace ZarnCharacter;

public interface ICharacterCoverListener
{
    void OnEnterCover(Cover cover);
    void OnLeaveCover();
}
