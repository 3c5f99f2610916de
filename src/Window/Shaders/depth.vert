layout(location = 0) in vec3 position;
layout(location = 1) in vec2 texturePoint;
layout(location = 4) in vec4 poseX;
layout(location = 5) in vec4 poseY;
layout(location = 6) in vec4 poseZ;
layout(location = 7) in vec4 poseOrigin;

uniform mat4 viewProjection;
#ifdef CUTOUT
out vec2 picturePoint;
#endif

void main()
{
#ifdef CUTOUT
    picturePoint = texturePoint;
#endif
    gl_Position = viewProjection * (poseX * position.x + poseY * position.y + poseZ * position.z + poseOrigin);
}
