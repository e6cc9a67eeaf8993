#version 330
in vec2 vUv;
uniform sampler2D texture0;   // r = hidden from the sun, g = hidden from the sky
flat in vec2 share;           // share of sun and sky in the light on the ground
out vec4 finalColor;
void main()
{
    vec2 e = min(vUv, 1.0 - vUv);                 // a long shadow ends softly
    vec2 s = texture(texture0, vUv).rg*share*smoothstep(0.0, 0.09, min(e.x, e.y));
    finalColor = vec4(0.0, 0.0, 0.0, 1.0 - sqrt(clamp((1.0 - s.x)*(1.0 - s.y), 0.0, 1.0)));
}
