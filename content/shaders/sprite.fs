#version 330
// sprite.fs - a screen in the scenery, or with OVERLAY a see-through message over it
in vec2 vUv;
in vec2 vFar;
uniform sampler2D texture0;
uniform vec4 part;            // corner and size in the texture
uniform vec4 spriteTint;
uniform vec2 dots;            // lamps across and down, or 0
uniform float GlitchAmount;
uniform vec4 fog;
uniform vec4 misc;            // x = exposure, w = time
out vec4 finalColor;
void main()
{
    vec2 uv = vUv;
#ifdef OVERLAY
    float chance = fract(sin(floor(uv.y*14.0)*12.9898 + mod(floor(misc.w*18.0), 64.0)*4.37)*43758.5453) - 0.5;
    uv.x = clamp(uv.x + chance*abs(chance)*GlitchAmount*0.5, 0.0, 1.0);
#endif
    // Lamps smaller than three pixels would only flicker: they flow together.
    vec2 cell = uv*dots, q = fract(cell) - 0.5;
    float apart = dots.x > 0.0 ? smoothstep(0.42, 0.22, fwidth(cell.x)) : 0.0;
    uv = mix(uv, (floor(cell) + 0.5)/max(dots, 1.0), apart);
    vec4 t = textureLod(texture0, part.xy + uv*part.zw, 0.0)*spriteTint;
    t.rgb *= mix(1.0, max(1.3 - dot(q, q)*2.2, 0.0), apart);
#ifdef OVERLAY
    if (t.a < 0.02) discard;
    finalColor = vec4(min(t.rgb*(1.0 + vec3(1.0, 0.0, -1.0)*(chance*GlitchAmount)), 1.0), t.a);
#else
    finalColor = vec4(sqrt(mix(min(t.rgb*t.rgb, 1.0), fog.rgb*misc.x, vFar.x)), vFar.y);
#endif
}
