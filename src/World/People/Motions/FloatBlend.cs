/*
 * Blends whole structs by treating them as a row of floats, so no member has to be named. Between
 * and Add mix two values, and Spline runs a smooth curve through a list of keys, with Slope
 * setting its direction at each key.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace ZarnWorld;

/// <summary>Interpolates structs that consist only of floats.</summary>
static class FloatBlend
{
    /// <summary>
    /// A share of 0 gives from and 1 gives to; shares beyond that range extrapolate, as nothing is
    /// clamped.
    /// </summary>
    public static T Between<T>(in T from, in T to, float share)
        where T : unmanaged
    {
        var mixed = from;
        var all = FloatsOf(ref mixed);
        var others = FloatsOf(ref Unsafe.AsRef(in to));
        for (var i = 0; i < all.Length; i++)
            all[i] += (others[i] - all[i]) * share;
        return mixed;
    }

    /// <summary>
    /// Changes sum in place, so weighted parts can be gathered one after another.
    /// </summary>
    public static void Add<T>(ref T sum, in T part, float share)
        where T : unmanaged
    {
        var all = FloatsOf(ref sum);
        var others = FloatsOf(ref Unsafe.AsRef(in part));
        for (var i = 0; i < all.Length; i++)
            all[i] += others[i] * share;
    }

    /// <summary>Interpolates smoothly through all keys without overshooting: a value changes direction only at a key.</summary>
    /// <param name="times">Time of each key, in ascending order.</param>
    public static T Spline<T>(T[] keys, float[] times, float at)
        where T : unmanaged
    {
        if (at <= times[0] || keys.Length == 1)
            return keys[0];
        if (at >= times[^1])
            return keys[^1];
        // The checks above leave a time between the first and last key, so the search ends inside
        // the array and the length of the found section is above 0.
        var next = 1;
        while (times[next] < at)
            next++;
        var (length, t) = (times[next] - times[next - 1], (at - times[next - 1]) / (times[next] - times[next - 1]));
        var made = keys[next - 1];
        var a = FloatsOf(ref keys[next - 1]);
        var b = FloatsOf(ref keys[next]);
        var result = FloatsOf(ref made);
        var before = next > 1 ? FloatsOf(ref keys[next - 2]) : a;
        var after = next < keys.Length - 1 ? FloatsOf(ref keys[next + 1]) : b;
        var lengthBefore = next > 1 ? times[next - 1] - times[next - 2] : length;
        var lengthAfter = next < keys.Length - 1 ? times[next + 1] - times[next] : length;
        var (t2, t3) = (t * t, t * t * t);
        for (var i = 0; i < result.Length; i++)
        {
            var slope = (b[i] - a[i]) / length;
            // The curve starts and ends level. In between, slopes of 1 and 3 meet at 1.5, nearer
            // the flatter one, which prevents overshooting.
            var start = next > 1 ? Slope((a[i] - before[i]) / lengthBefore, slope) : 0f;
            var end = next < keys.Length - 1 ? Slope(slope, (after[i] - b[i]) / lengthAfter) : 0f;
            result[i] =
                (2f * t3 - 3f * t2 + 1f) * a[i]
                + (t3 - 2f * t2 + t) * length * start
                + (3f * t2 - 2f * t3) * b[i]
                + (t3 - t2) * length * end;
        }
        return made;
    }

    /// <summary>Returns the slope at a key, from the slopes on both sides of it; 0 at a turning point.</summary>
    static float Slope(float before, float after) => before * after <= 0f ? 0f : 2f * before * after / (before + after);

    /// <summary>
    /// A view, not a copy: writing to it changes the struct itself.
    /// </summary>
    static Span<float> FloatsOf<T>(ref T figures)
        where T : unmanaged => MemoryMarshal.Cast<byte, float>(MemoryMarshal.AsBytes(MemoryMarshal.CreateSpan(ref figures, 1)));
}
