#version 330
// flame.fs - adds its light and hides a part of what lies behind it
in vec2 vUv;
flat in vec4 vCol;
flat in vec3 vRoot;
uniform sampler2D texture0;
out vec4 finalColor;
void main()
{
    vec4 t = texture(texture0, vUv);
    float a = min(t.a*vCol.a*1.5, 1.0);
    finalColor = vec4(vRoot*(t.r*a), a*0.7);
}
