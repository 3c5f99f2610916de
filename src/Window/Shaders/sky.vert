layout(location = 0) in vec2 corner;

uniform vec3 ahead;
uniform vec3 across;
uniform vec3 upwards;
out vec3 ray;

void main()
{
    ray = ahead + across * corner.x + upwards * corner.y;
    gl_Position = vec4(corner, 1.0, 1.0);
}
