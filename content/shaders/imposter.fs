#version 330
in vec2 vUv;
in vec4 vFog;
uniform sampler2D texture0;   // root of a quarter of the light, multiplied with alpha
out vec4 finalColor;
void main()
{
    vec4 t = texture(texture0, vUv);
    if (t.a < 0.1) discard;
    vec3 c = t.rgb/t.a;
    c = c*c*(4.0*vFog.a) + vFog.rgb;
    c = tone(c);
    // The sky has other colours than the fog: what the fog has swallowed fades into it.
    finalColor = vec4(sqrt(c), t.a*min(vFog.a*4.5, 1.0));
}
