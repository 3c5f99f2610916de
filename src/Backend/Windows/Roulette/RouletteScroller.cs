using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>The wheel, shown as a strip. Slots are reused only when the strip has been scrolled almost to one end.</summary>
public sealed class RouletteScroller : PreloadScroller<RoulettePosition>
{
    public override float DeltaToPreload => 0.99f;

    [Runtime]
    public ScrollerSide CacheDirection { get; private set; }

    protected override void OnCreated() => CacheDirection = Direction;

    public void SetPoolCount(int value) => PoolCount = value;

    public void SetPosition(float positionX) => Scroll.Content!.AnchoredPosition = new(positionX, 0f);

    public float GetPositionX() => Scroll.Content!.AnchoredPosition.X;

    public float GetContentSpace() => ((LinearLayout)Layout!).Spacing;

    public SceneObject GetLastViewObject() => PoolItems[^1];

    public void ResetPosition()
    {
        ResetSroll();
        Direction = CacheDirection;
    }

    /// <summary>Moves this number of slots from the start of the strip to its end, and then stops reusing slots.</summary>
    public void PushForward(int count)
    {
        Direction = CacheDirection;
        for (var i = 0; i < count; i++)
            MoveNext();
        Direction = ScrollerSide.NONE;
    }
}
