#ifdef CUTOUT
in vec2 picturePoint;
uniform sampler2D picture;
#endif

void main()
{
#ifdef CUTOUT
    if (texture(picture, picturePoint).a < 0.5) discard;
#endif
}
