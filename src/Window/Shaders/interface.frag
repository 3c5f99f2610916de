in vec2 picturePoint;
in vec4 tint;
uniform sampler2D picture;
out vec4 result;

void main()
{
    result = texture(picture, picturePoint) * tint;
    // Dither by less than one step of brightness, to avoid banding in dark gradients.
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    result.rgb += (grain - 0.5) / 255.0;
}
