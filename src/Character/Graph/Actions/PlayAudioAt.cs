/*
 * Plays a clip once at a position by creating a temporary scene object with an audio source. It
 * succeeds at once without waiting for the sound, and also when there is no clip.
 */
using System.Numerics;

namespace ZarnCharacter.Graph.Actions;

[Success, Immediate]
public sealed class PlayAudioAt : BaseAction
{
    public Value Clip = Value.Empty(ValueType.SoundClip);
    public Value Position = new(Vector3.Zero);
    public Value Volume = new(1f);

    public override AIResult Update(State state, int layer, ref ActionState values)
    {
        if (state.Dereference(Clip).SoundClip is { } clip)
        {
            var place = new SceneObject("Sound") { Transform = { Position = state.GetPosition(Position) } };
            var source = place.AddComponent<AudioSource>(s =>
                (s.Clip, s.Volume, s.SpatialBlend) = (clip, state.Dereference(Volume).Float, 1f)
            );
            source.Play();
            // Destruction is delayed by the clip's length; an immediate one would cut the sound
            // off.
            EngineObject.Destroy(place, clip.Seconds);
        }
        return AIResult.Success();
    }
}
