layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texturePoint;
layout(location = 2) in vec4 normal;
layout(location = 3) in vec4 color;
// The pose as four rows: constant for a single draw, one set each for instances.
layout(location = 4) in vec4 poseX;
layout(location = 5) in vec4 poseY;
layout(location = 6) in vec4 poseZ;
layout(location = 7) in vec4 poseOrigin;

uniform mat4 viewProjection;
uniform vec4 surfaceColor;
#ifdef SHADOW
uniform mat4 shadowProjection; // to the map's own 0..1
out vec3 shadowPoint;
#endif

out vec3 place;
out vec4 base;
#ifdef MATT
uniform vec3 sunDirection;
uniform vec3 sunColor;
uniform vec3 skyTop;
uniform vec3 skyHorizon;
uniform vec3 skyGround;
uniform vec3 ambient;
out vec3 skyShare;
out vec3 sunShare;
#else
out vec3 facing;
#endif
#ifdef TEXTURED
out vec2 picturePoint;
#endif

void main()
{
    vec4 world = poseX * position.x + poseY * position.y + poseZ * position.z + poseOrigin;
    place = world.xyz;
    // Divided by the squared scale, so that uneven scaling doesn't bend the light.
    vec3 outwards = poseX.xyz * (normal.x / dot(poseX.xyz, poseX.xyz)) + poseY.xyz * (normal.y / dot(poseY.xyz, poseY.xyz)) + poseZ.xyz * (normal.z / dot(poseZ.xyz, poseZ.xyz));
    base = surfaceColor * vec4(color.rgb * color.rgb, color.a);
#if defined(MATT) || defined(SHADOW)
    vec3 n = normalize(outwards);
#endif
#ifdef MATT
    // A dull surface shows no difference to light worked out for each pixel, which costs far more.
    skyShare = base.rgb * mix(skyGround * 0.5, mix(skyHorizon, skyTop, 0.3), n.y * 0.5 + 0.5) * ambient;
    sunShare = base.rgb * sunColor * max(dot(n, sunDirection), 0.0);
#else
    facing = outwards;
#endif
#ifdef SHADOW
    // Pushed out along the normal: a surface must not shade itself.
    shadowPoint = (shadowProjection * vec4(place + n * 0.06, 1.0)).xyz;
#endif
#ifdef TEXTURED
    picturePoint = texturePoint;
#endif
    gl_Position = viewProjection * world;
}
