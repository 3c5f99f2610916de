layout(location = 0) in vec2 position;
layout(location = 1) in vec2 texturePoint;
layout(location = 3) in vec4 color;

uniform vec2 pixel; // size of one pixel in clip space
out vec2 picturePoint;
out vec4 tint;

void main()
{
    picturePoint = texturePoint;
    tint = color;
    gl_Position = vec4(position.x * pixel.x - 1.0, 1.0 - position.y * pixel.y, 0.0, 1.0);
}
