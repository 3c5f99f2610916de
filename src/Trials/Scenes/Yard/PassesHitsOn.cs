namespace ZarnTrials;

/// <summary>Forwards hits to the parent object.</summary>
sealed class PassesHitsOn : Component, IHitListener
{
    public void OnHit(Hit hit) => hit.SendTo(Transform.Parent?.SceneObject);
}
