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

out vec3 place;
out vec3 facing;
out vec4 tint;
#ifdef TEXTURED
out vec2 picturePoint;
#endif

void main()
{
    vec4 world = poseX * position.x + poseY * position.y + poseZ * position.z + poseOrigin;
    place = world.xyz;
    // Divided by the squared scale, so that uneven scaling doesn't bend the light.
    facing = poseX.xyz * (normal.x / dot(poseX.xyz, poseX.xyz)) + poseY.xyz * (normal.y / dot(poseY.xyz, poseY.xyz)) + poseZ.xyz * (normal.z / dot(poseZ.xyz, poseZ.xyz));
    tint = vec4(color.rgb * color.rgb, color.a);
#ifdef TEXTURED
    picturePoint = texturePoint;
#endif
    gl_Position = viewProjection * world;
}
