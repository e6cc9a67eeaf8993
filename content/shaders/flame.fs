#version 330
// flame.fs - light that is added
in vec2 vUv;
in vec4 vCol;
uniform sampler2D texture0;
out vec4 finalColor;
void main()
{
    vec4 t = texture(texture0, vUv);
    vec3 c = vCol.rgb*(t.r*t.a*vCol.a);
    c = clamp((c*(2.51*c + 0.03))/(c*(2.43*c + 0.59) + 0.14), 0.0, 1.0);
    finalColor = vec4(sqrt(c), 0.0);
}
