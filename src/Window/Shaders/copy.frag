in vec2 picturePoint;
uniform sampler2D picture;
out vec4 result;

#ifdef SMOOTH
float brightness(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }

/// Where brightness jumps, the picture is blurred along the edge: stairs become lines.
vec3 smoothed(vec3 own)
{
    const float LEAST = 0.05, SHARE = 0.12, LONGEST = 8.0;
    vec2 texel = 1.0 / vec2(textureSize(picture, 0));
    float nw = brightness(texture(picture, picturePoint + vec2(-0.5, -0.5) * texel).rgb);
    float ne = brightness(texture(picture, picturePoint + vec2(0.5, -0.5) * texel).rgb);
    float sw = brightness(texture(picture, picturePoint + vec2(-0.5, 0.5) * texel).rgb);
    float se = brightness(texture(picture, picturePoint + vec2(0.5, 0.5) * texel).rgb);
    float middle = brightness(own);
    float darkest = min(middle, min(min(nw, ne), min(sw, se))), brightest = max(middle, max(max(nw, ne), max(sw, se)));
    if (brightest - darkest < max(LEAST, brightest * SHARE)) return own;

    vec2 along = vec2((sw + se) - (nw + ne), (nw + sw) - (ne + se));
    float damping = max((nw + ne + sw + se) * 0.03, 0.008);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + damping), -LONGEST, LONGEST) * texel;
    vec3 close = 0.5 * (texture(picture, picturePoint - along / 6.0).rgb + texture(picture, picturePoint + along / 6.0).rgb);
    vec3 wide = 0.5 * close + 0.25 * (texture(picture, picturePoint - along * 0.5).rgb + texture(picture, picturePoint + along * 0.5).rgb);
    float reached = brightness(wide);
    return reached < darkest || reached > brightest ? close : wide;
}
#endif

void main()
{
    vec3 own = texture(picture, picturePoint).rgb;
#ifdef SMOOTH
    own = smoothed(own);
#endif
    result = vec4(own, 1.0);
}
