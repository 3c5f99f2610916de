layout(location = 0) in vec2 corner;
out vec2 picturePoint;

void main()
{
    // The picture's top row is the first one in the texture.
    picturePoint = vec2(corner.x, -corner.y) * 0.5 + 0.5;
    gl_Position = vec4(corner, 0.0, 1.0);
}
