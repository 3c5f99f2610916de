in vec2 picturePoint;
uniform sampler2D picture;
out vec4 result;

void main()
{
    result = vec4(texture(picture, picturePoint).rgb, 1.0);
}
