in vec2 picturePoint;
uniform sampler2D picture;
uniform vec2 part; // share of the texture that the picture fills
out vec4 result;

/// Converts coordinates in the picture (0 to 1) to the texture's. Beyond the picture, the texture holds remains of earlier ones.
vec2 onTexture(vec2 point)
{
    return min(point * part, part - 1.5 / vec2(textureSize(picture, 0)));
}

#ifdef SMOOTH
float brightnessAt(ivec2 texel) { return dot(texelFetch(picture, texel, 0).rgb, vec3(0.3, 0.59, 0.11)); }

/// Anti-aliasing: blurs the picture along edges, which it recognizes by their contrast. Optimized for a software renderer, which fetches
/// single texels almost for free, but pays for interpolated ones and for both sides of a branch. It can leave a loop early, though.
vec3 sharp(vec2 point)
{
    const float LEAST = 0.07, SHARE = 0.14, LONGEST = 8.0;
    vec2 size = vec2(textureSize(picture, 0));
    point = onTexture(point);
    ivec2 middle = ivec2(point * size);
    float own = brightnessAt(middle);
    float nw = brightnessAt(middle + ivec2(-1, -1)), ne = brightnessAt(middle + ivec2(1, -1));
    float sw = brightnessAt(middle + ivec2(-1, 1)), se = brightnessAt(middle + ivec2(1, 1));
    float darkest = min(own, min(min(nw, ne), min(sw, se))), brightest = max(own, max(max(nw, ne), max(sw, se)));
    bool isEdge = brightest - darkest >= max(LEAST, brightest * SHARE);

    vec2 along = vec2((sw + se) - (nw + ne), (nw + sw) - (ne + se));
    float damping = max((nw + ne + sw + se) * 0.03, 0.008);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + damping), -LONGEST, LONGEST) / size;
    float place = isEdge ? -0.375 : 0.0, last = isEdge ? 0.375 : 0.0, count = 0.0;
    vec3 sum = vec3(0.0);
    do
    {
        sum += textureLod(picture, point + along * place, 0.0).rgb;
        place += 0.25;
        count++;
    } while (place <= last);
    return sum / count;
}
#else
vec3 sharp(vec2 point) { return texture(picture, onTexture(point)).rgb; }
#endif

#ifdef EFFECTS
uniform float distortion, aberration, speedBlur;

/// Applies lens distortion, chromatic aberration, and a radial blur around the end of the road. All of them increase toward the edges.
vec3 affected()
{
    const vec2 ROADS_END = vec2(0.5, 0.56);
    const float SAMPLES = 8.0;
    vec2 aside = picturePoint - 0.5;
    // Never reach beyond the picture: its edge would be drawn out into stripes.
    float atRest = distortion < 0.0 ? 0.5 : 1.0;
    vec2 point = 0.5 + aside * (1.0 + 0.3 * distortion * (2.0 * dot(aside, aside) - atRest));
    vec2 outward = point - ROADS_END;
    // Keep the player's car sharp. It's below the middle.
    float far = length(outward * vec2(1.6, outward.y < 0.0 ? 1.0 : 1.3));
    vec2 drawn = outward * (speedBlur * 0.08 * smoothstep(0.24, 0.85, far) / SAMPLES);
    vec2 parted = aside * (0.012 * aberration * dot(aside, aside) * 2.0);
    bool isStill = dot(drawn, drawn) + dot(parted, parted) < 1e-8;
    vec3 sum = vec3(0.0);
    // Start at a different offset for each pixel. Otherwise a lamp would appear several times.
    float first = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584)))), i = isStill ? SAMPLES : 0.0;
    do
    {
        vec2 at = point - drawn * (i + first);
#ifdef PARTED
        sum += vec3(textureLod(picture, onTexture(at - parted), 0.0).r, textureLod(picture, onTexture(at), 0.0).g,
            textureLod(picture, onTexture(at + parted), 0.0).b);
#else
        // Fetch single texels: the sum blends them anyway, and a software renderer is much faster with them.
        sum += texelFetch(picture, ivec2(onTexture(at) * vec2(textureSize(picture, 0))), 0).rgb;
#endif
        i++;
    } while (i < SAMPLES);
    return isStill ? sharp(point) : sum / SAMPLES;
}
#endif

void main()
{
#ifdef EFFECTS
    result = vec4(affected(), 1.0);
#else
    result = vec4(sharp(picturePoint), 1.0);
#endif
}
