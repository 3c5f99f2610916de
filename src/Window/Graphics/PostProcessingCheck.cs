using System.Numerics;
using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Tests once at startup, with a small picture, whether the graphics driver supports everything that <see cref="PostProcessing"/> needs.
/// Some drivers refuse a format or a copy that others allow, which would turn the whole picture black.
/// </summary>
static unsafe class PostProcessingCheck
{
    const int Size = 32;
    const uint DepthComponent = 0x1902;
    const uint Float = 0x1406;
    const byte Gray = 128;

    /// <summary>Darkest shade that the test picture's gray may turn into, whatever the color grading.</summary>
    const int Darkest = 60;

    /// <summary>Brightest shade that the test picture's gray may turn into, whatever the color grading.</summary>
    const int Brightest = 220;

    const float Depth = 0.5f;

    /// <summary>
    /// Creates the post-processing. Returns null if the driver doesn't support it: the log then says why, and the highest quality does
    /// without these effects.
    /// </summary>
    public static PostProcessing? Make()
    {
        try
        {
            var postProcessing = new PostProcessing();
            Try(postProcessing);
            return postProcessing;
        }
        catch (InvalidOperationException e)
        {
            Log.Warning($"No wet roads, glowing lamps and shaded corners on this graphics card: {e.Message}");
            return null;
        }
        finally
        {
            Rlgl.DisableFramebuffer();
        }
    }

    static void Try(PostProcessing postProcessing)
    {
        while (Error() != 0) { }
        using var picture = new CardTarget(Size, Size);
        using var samples = MultisampledTarget.TryMake(Size, Size);
        if (samples is null)
            picture.Use();
        else
            samples.Use();
        Rlgl.EnableDepthMask();
        Rlgl.ClearColor(Gray, Gray, Gray, 0);
        SetClearDepth(Depth);
        Rlgl.ClearScreenBuffers();
        SetClearDepth(1f);
        if (samples is not null)
        {
            samples.CopyTo(picture, withDepth: true);
            if (MathF.Abs(DepthInTheMiddle(picture) - Depth) > 0.01f)
                throw new InvalidOperationException("Copying a picture loses its depth.");
        }

        var view = new PostProcessingView(Quaternion.Identity, Vector3.Zero, new(1f, 1f, 0f), new(0.1f, 100f), float.MinValue);
        var finished = postProcessing.Draw(picture, Size, Size, view, new Daylight(new(), sun: null, clouds: 0));
        if (Error() is var error and not 0)
            throw new InvalidOperationException($"The driver reports error {error:X4}.");
        if (BrightnessInTheMiddle(finished) is var seen && seen is < Darkest or > Brightest)
            throw new InvalidOperationException($"A gray picture was drawn with brightness {seen} of 255.");
    }

    static uint Error() => CardFunctions.Find("GetError") is var get && get != 0 ? ((delegate* unmanaged<uint>)get)() : 0;

    static void SetClearDepth(double depth)
    {
        if (CardFunctions.Find("ClearDepth") is var set && set != 0)
            ((delegate* unmanaged<double, void>)set)(depth);
    }

    static float DepthInTheMiddle(CardTarget target)
    {
        target.Use();
        var depth = 0f;
        ((delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)CardFunctions.Find("ReadPixels"))(
            Size / 2,
            Size / 2,
            1,
            1,
            DepthComponent,
            Float,
            &depth
        );
        return depth;
    }

    static int BrightnessInTheMiddle(CardTarget target)
    {
        target.Use();
        var pixels = Rlgl.ReadScreenPixels(Size, Size);
        var green = pixels[(Size / 2 * Size + Size / 2) * 4 + 1];
        Raylib.MemFree(pixels);
        return green;
    }
}
