/*
 * Records where the object has been and draws that path as strips that change width and color with
 * age. `OnLateFrame` drops expired steps and adds new ones to a queue, oldest first. `AddQuads`
 * turns the queue into points for `Ribbon`, one strip for each uninterrupted run of steps.
 */
using System.Numerics;

namespace ZarnEngine;

/// <summary>A ribbon that the object leaves behind as it moves. Pausing the emission leaves a gap.</summary>
[CallOrder(10000)]
public sealed class TrailRenderer : Renderer
{
    record struct Step(Vector3 Position, Vector3 Up, float Born, bool BeginsAnew);

    [Runtime]
    readonly Queue<Step> steps = [];

    [Runtime]
    RibbonPoint[] ribbon = [];

    [Runtime]
    Step last;

    /// <summary>
    /// Whether the next step continues the current run. While false, `last` is out of date and
    /// isn't compared.
    /// </summary>
    [Runtime]
    bool isTrailing;

    /// <summary>Time that a point of the trail exists, in seconds.</summary>
    public float Lifetime { get; set; } = 5f;

    /// <summary>Width at the object.</summary>
    public float StartWidth { get; set; } = 0.1f;

    public float EndWidth { get; set; } = 0.1f;
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = new(1f, 1f, 1f, 0f);
    public float MinVertexDistance { get; set; } = 0.1f;
    public bool IsEmitting { get; set; } = true;

    /// <summary>Whether the trail lies flat on the ground, like a tire mark, instead of facing the camera.</summary>
    public bool LiesFlat { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var box = new Bounds(Transform.Position, default);
            foreach (var step in steps)
                box.Encapsulate(step.Position);
            // Steps mark only the middle of the strip, so its larger width is added.
            return box with { Size = box.Size + new Vector3(MathF.Max(StartWidth, EndWidth)) };
        }
    }

    public void Clear()
    {
        steps.Clear();
        isTrailing = false;
    }

    protected internal override void OnDisabled()
    {
        Clear();
        base.OnDisabled();
    }

    protected internal override void OnLateFrame()
    {
        var now = Time.Now;
        // Steps are queued in order of birth, so the check can stop at the first one young enough.
        while (steps.Count > 0 && now - steps.Peek().Born > Lifetime)
            steps.Dequeue();
        if (!IsEmitting)
        {
            isTrailing = false;
            return;
        }
        var position = Transform.Position;
        if (isTrailing && Vector3.Distance(position, last.Position) < MinVertexDistance)
            return;
        last = new(position, Transform.Up, now, BeginsAnew: !isTrailing);
        steps.Enqueue(last);
        isTrailing = true;
    }

    internal override void AddQuads(QuadStream quads)
    {
        // One more than the steps, for the point at the object itself.
        if (ribbon.Length < steps.Count + 1)
            ribbon = new RibbonPoint[steps.Count * 2 + 1];
        var (count, now, up) = (0, Time.Now, Vector3.UnitY);
        foreach (var step in steps)
        {
            if (step.BeginsAnew)
            {
                // Draws the previous run before `up` changes, so a flat run takes the direction of
                // its own last step. An empty first run adds nothing.
                Flush();
                count = 0;
            }
            (ribbon[count++], up) = (PointAt(step.Position, now - step.Born), step.Up);
        }
        // The newest segment extends to the object itself.
        if (isTrailing)
            ribbon[count++] = PointAt(Transform.Position, 0f);
        Flush();

        void Flush() => Ribbon.Add(quads, ribbon.AsSpan(0, count), isClosed: false, LiesFlat ? up : null);
    }

    RibbonPoint PointAt(Vector3 position, float age)
    {
        // With a lifetime of 5, an age of 1.25 gives 0.25: widths from 0.4 to 0.2 yield 0.35.
        var share = Math.Clamp(age / Lifetime, 0f, 1f);
        return new(position, StartWidth + (EndWidth - StartWidth) * share, Color.Lerp(StartColor, EndColor, share));
    }
}
