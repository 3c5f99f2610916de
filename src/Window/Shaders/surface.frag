in vec3 place;
in vec4 base;
#ifdef MATT
in vec3 skyShare;
in vec3 sunShare;
#else
in vec3 facing;
#endif
#ifdef TEXTURED
in vec2 picturePoint;
uniform sampler2D picture;
#endif
#ifdef SHADOW
uniform sampler2D shadowMap;
in vec3 shadowPoint;
#endif

uniform vec3 eye;
uniform float ambient;
uniform vec3 emission;
uniform vec2 finish; // metallic, smoothness

#ifdef LIGHTS
uniform int lightCount;
uniform vec4 lightPlaces[8]; // place, 1 / range²
uniform vec4 lightColors[8]; // colour, cosine of the outer edge
uniform vec4 lightAims[8];   // direction, 1 / (cosine inside - outside)
#endif

out vec4 result;

#if defined(COATED) || defined(SEE_THROUGH)
#define COAT 0.09 // lacquer and glass mirror more than bare plastic
#else
#define COAT 0.04
#endif

#ifdef SHADOW
float sunlit()
{
    vec2 size = vec2(textureSize(shadowMap, 0));
    vec2 at = shadowPoint.xy * size - 0.5;
    vec2 between = fract(at);
    float depth = shadowPoint.z - 0.0004;
    vec4 lit = step(vec4(depth), textureGather(shadowMap, (floor(at) + 1.0) / size));
    vec2 rows = mix(lit.wx, lit.zy, between.x);
    // Towards the edge of the map the shadows fade out.
    vec2 edge = abs(shadowPoint.xy - 0.5) * 2.0;
    float fade = clamp((max(edge.x, edge.y) - 0.85) * 7.0, 0.0, 1.0);
    return max(mix(rows.x, rows.y, between.y), fade);
}
#endif

#ifdef GLOSSY
/// What a surface mirrors: the sky, a dark line of far things on the horizon, and the ground; blurred where it is rough.
vec3 surroundings(vec3 ray, float roughness)
{
    float blur = roughness * 0.8;
    vec3 below = mix(skyGround, skyHorizon, 0.25) * 0.45;
    vec3 scene = mix(below, below * (0.35 + blur * 0.5), smoothstep(-0.12 - blur, 0.0, ray.y));
    return mix(scene, skyAlong(ray), smoothstep(0.03 - blur, 0.1 + blur, ray.y));
}
#endif

void main()
{
    vec4 own = base;
#ifdef TEXTURED
    vec4 texel = texture(picture, picturePoint);
    texel.rgb *= texel.rgb;
    own *= texel;
#endif
#ifdef CUTOUT
    if (own.a < 0.5) discard;
#endif
#ifdef UNLIT
    vec3 light = own.rgb + emission;
#else
    vec3 toEye = eye - place;
    float range = length(toEye);
#ifdef SHADOW
    float open = sunlit();
#else
    const float open = 1.0;
#endif
#ifdef MATT
    vec3 light = skyShare + sunShare * open;
#ifdef TEXTURED
    light *= texel.rgb;
#endif
    light += emission;
#else
    vec3 n = normalize(facing);
    float sun = max(dot(n, sunDirection), 0.0) * open;
    vec3 received = sunColor * sun + mix(skyGround * 0.5, mix(skyHorizon, skyTop, 0.3), n.y * 0.5 + 0.5) * ambient;
#ifdef LIGHTS
    for (int i = 0; i < lightCount; i++)
    {
        vec3 way = lightPlaces[i].xyz - place;
        float distance2 = dot(way, way);
        vec3 towards = way * inversesqrt(distance2);
        float near = clamp(1.0 - distance2 * lightPlaces[i].w, 0.0, 1.0);
        float cone = clamp((dot(-towards, lightAims[i].xyz) - lightColors[i].w) * lightAims[i].w, 0.0, 1.0);
        received += lightColors[i].rgb * (max(dot(n, towards), 0.0) * near * near * cone);
    }
#endif
#ifdef GLOSSY
    vec3 v = toEye / range;
    float facingEye = clamp(dot(n, v), 0.0, 1.0);
    float edge = 1.0 - facingEye;
    float edge2 = edge * edge;
    vec3 mirrored = reflect(-v, n);
    float smoothness = finish.y;
    vec3 straight = mix(vec3(COAT), own.rgb, finish.x);
    vec3 mirror = straight + (max(vec3(smoothness), straight) - straight) * (edge2 * edge2 * edge);
    float sharp = exp2(1.0 + 10.0 * smoothness);
    float glint = pow(max(dot(mirrored, sunDirection), 0.0), sharp) * sharp * 0.06 * sun;
    vec3 light = own.rgb * received * (1.0 - finish.x) + mirror * (surroundings(mirrored, 1.0 - smoothness) * mix(smoothness, 1.0, finish.x) + sunColor * glint) + emission;
#ifdef SEE_THROUGH
    own.a = clamp(own.a + max(mirror.r, 0.0) + glint * 0.2, 0.0, 1.0);
#endif
#else
    vec3 light = own.rgb * received + emission;
#endif
#endif
    light = film(light);
    light = mix(fog.rgb, light, exp2(-range * fog.w));
#endif
    result = vec4(sqrt(light), own.a);
}
