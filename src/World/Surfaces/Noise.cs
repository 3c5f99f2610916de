namespace ZarnWorld;

/// <summary>Repeatable, smooth random values from −1 to 1.</summary>
public static class Noise
{
    /// <summary>Value noise. Repeats after <paramref name="period"/> cells, so that a texture has no seam; 0 never repeats.</summary>
    public static float At(float x, float y, int period = 0, int seed = 0)
    {
        var (cellX, cellY) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (partX, partY) = (Smooth(x - cellX), Smooth(y - cellY));
        var low = Mix(Corner(cellX, cellY), Corner(cellX + 1, cellY), partX);
        var high = Mix(Corner(cellX, cellY + 1), Corner(cellX + 1, cellY + 1), partX);
        return Mix(low, high, partY);

        float Corner(int cx, int cy)
        {
            if (period > 0)
            {
                cx = (cx % period + period) % period;
                cy = (cy % period + period) % period;
            }
            var hash = (uint)(cx * 374761393 + cy * 668265263 + seed * 974634777);
            hash = (hash ^ hash >> 13) * 1274126177;
            return ((hash ^ hash >> 16) & 0xFFFF) / 32767.5f - 1f;
        }
    }

    /// <summary>Fractal noise: each layer has half the strength and half the scale of the one before.</summary>
    public static float Layers(float x, float y, int layers, int period = 0, int seed = 0)
    {
        var (sum, strength, total) = (0f, 1f, 0f);
        for (var i = 0; i < layers; i++)
        {
            sum += At(x, y, period, seed + i) * strength;
            total += strength;
            x *= 2f;
            y *= 2f;
            period *= 2;
            strength *= 0.5f;
        }
        return sum / total;
    }

    static float Smooth(float t) => t * t * (3f - 2f * t);

    static float Mix(float a, float b, float t) => a + (b - a) * t;
}
