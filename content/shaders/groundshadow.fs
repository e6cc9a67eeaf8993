#version 330
in vec2 vUv;
uniform sampler2D texture0;   // r = hidden from the sun, g = hidden from the sky
in vec2 share;                // of sun and sky in the light on the ground
out vec4 finalColor;
void main()
{
    vec2 s = 1.0 - min(texture(texture0, vUv).rg*share, 1.0);
    finalColor = vec4(0.0, 0.0, 0.0, 1.0 - sqrt(s.x*s.y));
}
