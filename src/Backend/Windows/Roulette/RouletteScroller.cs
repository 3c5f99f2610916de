using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>The wheel as a strip: its slots come round again at the very end of what is there.</summary>
public sealed class RouletteScroller : PreloadScroller<RoulettePosition>
{
    public override float DeltaToPreload => 0.99f;

    [Runtime]
    public ScrollerSide CacheDirection { get; private set; }

    protected override void OnCreated() => CacheDirection = Direction;

    /// <summary>Only the spin moves it.</summary>
    public override void OnBeginDrag(Pointer pointer) { }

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

    /// <summary>Rolls on by this number of entries; from then on nothing changes ends any more.</summary>
    public void PushForward(int count)
    {
        Direction = CacheDirection;
        for (var i = 0; i < count; i++)
            MoveNext();
        Direction = ScrollerSide.NONE;
    }
}
