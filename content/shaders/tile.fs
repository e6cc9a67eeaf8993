#version 330
in vec2 vUv;
in vec3 vLit;
uniform sampler2D texture0;
out vec4 finalColor;
void main()
{
    vec4 t = texture(texture0, vUv);
#ifdef CUTOUT
    if (t.a < 0.42) discard;
#endif
    finalColor = vec4(t.rgb*vLit, 1.0);
}
