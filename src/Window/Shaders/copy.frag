in vec2 picturePoint;
uniform sampler2D picture;
out vec4 result;

#ifdef SMOOTH
float brightness(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }

/// Where brightness jumps, the picture is blurred along the edge: stairs become lines.
vec3 sharp(vec2 point)
{
    const float LEAST = 0.05, SHARE = 0.12, LONGEST = 8.0;
    vec2 texel = 1.0 / vec2(textureSize(picture, 0));
    vec3 own = texture(picture, point).rgb;
    float nw = brightness(texture(picture, point + vec2(-0.5, -0.5) * texel).rgb);
    float ne = brightness(texture(picture, point + vec2(0.5, -0.5) * texel).rgb);
    float sw = brightness(texture(picture, point + vec2(-0.5, 0.5) * texel).rgb);
    float se = brightness(texture(picture, point + vec2(0.5, 0.5) * texel).rgb);
    float middle = brightness(own);
    float darkest = min(middle, min(min(nw, ne), min(sw, se))), brightest = max(middle, max(max(nw, ne), max(sw, se)));
    if (brightest - darkest < max(LEAST, brightest * SHARE)) return own;

    vec2 along = vec2((sw + se) - (nw + ne), (nw + sw) - (ne + se));
    float damping = max((nw + ne + sw + se) * 0.03, 0.008);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + damping), -LONGEST, LONGEST) * texel;
    vec3 close = 0.5 * (texture(picture, point - along / 6.0).rgb + texture(picture, point + along / 6.0).rgb);
    vec3 wide = 0.5 * close + 0.25 * (texture(picture, point - along * 0.5).rgb + texture(picture, point + along * 0.5).rgb);
    float reached = brightness(wide);
    return reached < darkest || reached > brightest ? close : wide;
}
#else
vec3 sharp(vec2 point) { return texture(picture, point).rgb; }
#endif

#ifdef EFFECTS
uniform float distortion, aberration, speedBlur;

/// Bends the picture, parts its colours and draws it out from where the road ends; all of it towards the edges.
vec3 affected()
{
    const vec2 ROADS_END = vec2(0.5, 0.56);
    const float SAMPLES = 8.0;
    vec2 aside = picturePoint - 0.5;
    vec2 point = 0.5 + aside * (1.0 + 0.3 * distortion * (2.0 * dot(aside, aside) - 1.0));
    vec2 outward = point - ROADS_END;
    // The car, below the middle, stays sharp.
    float far = length(outward * vec2(1.6, outward.y < 0.0 ? 1.0 : 1.3));
    vec2 drawn = outward * (speedBlur * 0.08 * smoothstep(0.24, 0.85, far) / SAMPLES);
    vec2 parted = aside * (0.012 * aberration * dot(aside, aside) * 2.0);
    if (dot(drawn, drawn) + dot(parted, parted) < 1e-8) return sharp(point);
    vec3 sum = vec3(0.0);
    // Each pixel begins elsewhere: else a lamp would be seen several times.
    float first = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))));
    for (float i = 0.0; i < SAMPLES; i++)
    {
        vec2 at = point - drawn * (i + first);
        vec3 color = texture(picture, at).rgb;
        if (aberration > 0.0) color.rb = vec2(texture(picture, at - parted).r, texture(picture, at + parted).b);
        sum += color;
    }
    return sum / SAMPLES;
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
