// Prepended to every shader: sun, sky, and ambient light, in linear light.
uniform vec3 sunDirection;
uniform vec3 sunColor;
uniform vec3 skyTop;
uniform vec3 skyHorizon;
uniform vec3 skyGround;

float brightness(vec3 light) { return dot(light, vec3(0.2126, 0.7152, 0.0722)); }

#ifdef RICH
// Post-processing darkens the corners, so open places may be lighter.
const float SKY_STRENGTH = 1.35;
#else
const float SKY_STRENGTH = 1.1;
#endif

/// Returns the ambient light on a surface whose normal has this height. From above comes the sky's color, but paler, or shadows on a road
/// would be navy blue. From below comes the light that the ground reflects, which is more in the sun.
vec3 fromAllSides(float up)
{
    const float SKY_COLOR = 0.45;
    vec3 sky = mix(skyHorizon, skyTop, 0.3);
    sky = mix(vec3(brightness(sky)), sky, SKY_COLOR) * SKY_STRENGTH;
    return mix(skyGround * (0.5 + sunColor * 0.28), sky, up * 0.5 + 0.5);
}
