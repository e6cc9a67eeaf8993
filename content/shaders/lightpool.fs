#version 330
// lightpool.fs - light of a headlamp on the ground, from the lamp (v = 0) to the far end; it multiplies what is there
in vec2 vUv;
flat in vec3 pool;
out vec4 finalColor;
void main()
{
#ifdef ROUND
    vec2 d = vUv*2.0 - 1.0; d *= d;
    float k = (1.0 - d.x)*(1.0 - d.y*d.y);
    finalColor = vec4(pool*(k*k), 0.0);
#else
    float w = 0.24 + 0.26*vUv.y, q = (vUv.x - 0.5)/w, r = 1.0 - vUv.y;
    finalColor = vec4(pool*(smoothstep(0.0, 0.18, vUv.y)*r*r*max(1.0 - q*q, 0.0)), 0.0);
#endif
}
