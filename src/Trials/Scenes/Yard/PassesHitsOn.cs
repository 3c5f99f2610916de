namespace ZarnTrials;

/// <summary>Forwards hits to the parent, of which it's a part.</summary>
sealed class PassesHitsOn : Component, IHitListener
{
    public void OnHit(Hit hit) => hit.SendTo(Transform.Parent?.SceneObject);
}
