#version 330
// bloom.fs - gathers light from the brightest spots around each point, on a spiral; drawn at quarter size.
// With HDR only light beyond white counts, by its strength; without it all that is nearly white.
in vec2 fragTexCoord;
uniform sampler2D texture0;
uniform vec2 screen;          // 1/width, 1/height of the scene's picture
out vec4 finalColor;
void main()
{
    vec3 sum = vec3(0.0); float weight = 0.0;
    for (int i = 0; i < 12; i++)
    {
        float r = sqrt((float(i) + 0.5)/12.0), a = float(i)*2.39996, k = 1.15 - r;
        vec3 t = texture(texture0, fragTexCoord + vec2(cos(a), sin(a))*(r*0.036)*vec2(screen.x/screen.y, 1.0)).rgb;
#ifdef HDR
        t = clamp(t, 0.0, 4.0);
        float top = max(t.r, max(t.g, t.b)), over = max(top - 1.0, 0.0);
        sum += t*(k*2.0*over/((0.6 + over)*max(top, 1.0)));
#else
        float m = clamp((max(t.r, max(t.g, t.b)) - 0.80)*5.0, 0.0, 1.0);
        sum += t*(m*m*k);
#endif
        weight += k;
    }
    finalColor = vec4(sum/weight, 1.0);
}
