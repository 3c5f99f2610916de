namespace ZarnTrials;

/// <summary>A part of something: what hits it hits the whole.</summary>
sealed class PassesHitsOn : Component, IHitListener
{
    public void OnHit(Hit hit) => hit.SendTo(Transform.Parent?.SceneObject);
}
