namespace ZarnCharacter;

public interface ICharacterZoomListener
{
    void OnZoom();
    void OnUnzoom();
    void OnScope();
    void OnUnscope();
}
