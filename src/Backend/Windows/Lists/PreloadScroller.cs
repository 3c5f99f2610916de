using System.Numerics;

namespace Nimbo.Core;

/// <summary>
/// A virtualized list: the view scrolls as if each entry had a row, and the few rows that exist follow it. Add the component to the object
/// that has the scroll view.
/// </summary>
public abstract class PreloadScroller<T> : RowPool
{
    /// <summary>Minimum number of rows beyond those in view. With fewer, a row that has moved to one end might move back at once.</summary>
    const int SpareRows = 3;

    [Runtime]
    ScrollView? scroll;

    [Runtime]
    public List<SceneObject> PoolItems { get; } = [];

    [Runtime]
    public List<T> List { get; private set; } = [];

    [Runtime]
    public SceneObject? UIPrefab { get; private set; }

    [Runtime]
    public bool IsInited { get; private set; }

    [Runtime]
    public LayoutGroup? Layout { get; private set; }

    /// <summary>Index of the entry that the first row shows.</summary>
    [Runtime]
    public int PoolIndex { get; private set; }

    public bool NeedToExtend => PoolCount < List.Count;
    public ScrollView Scroll => scroll ??= GetComponent<ScrollView>()!;

    /// <summary>Share of the spare rows that may be on one side of the view before one of them moves to the other side.</summary>
    public abstract float DeltaToPreload { get; }

    public ScrollView GetScroll() => Scroll;

    /// <summary>Shows the list from its start. Returns all rows, including the hidden ones without an entry.</summary>
    public List<SceneObject> Spawn(SceneObject template, IEnumerable<T> list)
    {
        UIPrefab = template;
        Layout = Scroll.Content!.GetComponent<LayoutGroup>();
        IsInited = true;
        HideAll(); // Rows forget their old state, such as a selection, when they're hidden.
        ResetSroll();
        Refresh(list);
        return PoolItems;
    }

    /// <summary>Shows a slightly changed list at the current scroll position.</summary>
    public void Refresh(IEnumerable<T> list)
    {
        List = [.. list];
        var first = PoolIndex;
        PoolIndex = Math.Clamp(PoolIndex, 0, Math.Max(List.Count - PoolCount, 0));
        var shown = Math.Min(List.Count, PoolCount);
        for (var i = 0; i < shown; i++)
            ShowEntry(RowAt(i), List[PoolIndex + i]);
        for (var i = shown; i < PoolItems.Count; i++)
            PoolItems[i].SetActive(false);
        if (PoolIndex != first)
            Scroll.Shift((PoolIndex - first) * StepOf(PoolItems[0]));
        CountHiddenRows();
    }

    /// <summary>Scrolls to an entry, with a few of the following ones in view.</summary>
    public void ScrollTo(int index)
    {
        const int inSightBelow = 4;
        if (index < 0)
            return;
        Game.Current.Interface.Refresh(); // Lays out new rows first.
        var end = Math.Min(index + 1 + inSightBelow, List.Count) - PoolIndex;
        Scroll.Offset = new Vector2(end * StepOf(PoolItems[0])) - Scroll.RectOf().Size;
    }

    /// <summary>Adds an entry at the end. A full list drops its oldest entry. Visible rows stay in place.</summary>
    public void PushNew(T item)
    {
        List.Add(item);
        if (List.Count <= PoolCount)
        {
            ShowEntry(RowAt(List.Count - 1), item);
            return;
        }
        List.RemoveAt(0);
        Scroll.Shift(StepOf(PoolItems[0]));
        ShowEntry(MoveToEnd(), item);
    }

    /// <summary>Replaces an entry, and updates its row if it has one.</summary>
    public void Replace(int index, T entry)
    {
        List[index] = entry;
        if (index >= PoolIndex && index < PoolIndex + PoolCount)
            ShowEntry(PoolItems[index - PoolIndex], entry);
    }

    /// <summary>Empties the list.</summary>
    public void HideAll()
    {
        List = [];
        foreach (var row in PoolItems)
            row.SetActive(false);
        CountHiddenRows();
    }

    public void ResetSroll()
    {
        PoolIndex = 0;
        Scroll.Offset = Vector2.Zero; // Also stops inertial scrolling.
        if (Scroll.Content)
            Scroll.Content.AnchoredPosition = Vector2.Zero;
    }

    SceneObject RowAt(int index)
    {
        while (PoolItems.Count <= index)
            PoolItems.Add(SceneObject.Instantiate(UIPrefab!, Root));
        return PoolItems[index];
    }

    /// <summary>
    /// Lets the rows follow the view. This can't depend on events: a single frame may scroll past many rows, and the view may grow.
    /// </summary>
    protected override void OnLateFrame()
    {
        if (!NeedToExtend || Direction == ScrollerSide.NONE)
            return;
        var step = StepOf(PoolItems[0]);
        var view = Along(Scroll.RectOf().Size);
        var needed = (int)MathF.Ceiling(view / step) + SpareRows;
        if (PoolCount < needed)
        {
            PoolCount = Math.Min(needed, List.Count);
            _ = RowAt(PoolCount - 1);
            // Near the list's end, new rows belong before the others, which keep their entries and with them the focus.
            for (var first = PoolIndex; first > List.Count - PoolCount; first--)
                _ = MoveToStart();
            Refresh(List);
        }
        var spare = PoolCount * step - view;
        while (Along(Scroll.Offset) >= spare * DeltaToPreload && PoolIndex + PoolCount < List.Count)
            MoveNext();
        while (Along(Scroll.Offset) <= spare * (1f - DeltaToPreload) && PoolIndex > 0)
            MovePrev();
    }

    /// <summary>Moves the first row to the end, where it shows the next entry.</summary>
    public void MoveNext()
    {
        if (PoolCount + PoolIndex >= List.Count)
            return;
        PoolIndex++;
        var row = MoveToEnd();
        Scroll.Shift(StepOf(row));
        CountHiddenRows();
        ShowEntry(row, List[PoolCount + PoolIndex - 1]);
    }

    /// <summary>Moves the last row to the start, where it shows the previous entry.</summary>
    public void MovePrev()
    {
        if (PoolIndex <= 0 || !NeedToExtend)
            return;
        PoolIndex--;
        var row = MoveToStart();
        Scroll.Shift(-StepOf(row));
        CountHiddenRows();
        ShowEntry(row, List[PoolIndex]);
    }

    SceneObject MoveToEnd()
    {
        var row = PoolItems[0];
        PoolItems.RemoveAt(0);
        PoolItems.Add(row);
        row.Transform.SetAsLastSibling();
        return row;
    }

    SceneObject MoveToStart()
    {
        var row = PoolItems[^1];
        PoolItems.RemoveAt(PoolItems.Count - 1);
        PoolItems.Insert(0, row);
        row.Transform.SetAsFirstSibling();
        return row;
    }

    private protected float StepOf(SceneObject row) =>
        Along(((RectTransform)row.Transform).Size) + (Layout is LinearLayout line ? line.Spacing : 0f);

    float Along(Vector2 size) => Direction == ScrollerSide.HORISONTAL ? size.X : size.Y;

    void CountHiddenRows()
    {
        if (!NeedToExtend || Direction == ScrollerSide.NONE)
        {
            Scroll.HiddenRows = default;
            return;
        }
        var step = StepOf(PoolItems[0]);
        Scroll.HiddenRows = (PoolIndex * step, (List.Count - PoolCount - PoolIndex) * step);
    }

    static void ShowEntry(SceneObject row, T entry)
    {
        row.SetActive(true);
        foreach (var component in row.Components)
            if (component is IScrollableItem<T> item)
            {
                item.Display(entry);
                break;
            }
    }
}
