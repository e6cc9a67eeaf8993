#version 330
in vec2 vUv;
flat in vec3 vCol;
uniform sampler2D texture0;
out vec4 finalColor;
void main()
{
    // It takes the place of as much light, so that a bright sky is tinted and does not burn out.
    vec3 light = vCol*textureLod(texture0, vUv, 0.0).r;
    finalColor = vec4(light, max(light.r, max(light.g, light.b)));
}
