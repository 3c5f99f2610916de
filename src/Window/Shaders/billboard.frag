in vec2 picturePoint;
in vec4 tint;
in float range;

uniform sampler2D picture;
uniform vec4 surfaceColor;
uniform vec3 light;
out vec4 result;

void main()
{
    vec4 texel = texture(picture, picturePoint);
    vec4 base = surfaceColor * tint * vec4(texel.rgb * texel.rgb, texel.a);
    float clear = exp2(-range * fog.w);
#ifdef GLOW
    // Fog dims a glow, but adds no light of its own.
    result = vec4(sqrt(base.rgb), base.a * clear);
#else
    result = vec4(sqrt(mix(fog.rgb, base.rgb * light, clear)), base.a);
#endif
}
