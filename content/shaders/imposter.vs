#version 330
// imposter.vs - the picture of a far thing, in the fog of its distance
in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec3 vertexNormal;         // z = how many times as far the thing reaches
uniform mat4 mvp;
uniform mat4 matModel;
uniform vec3 viewPos;
uniform vec4 fog;
uniform vec4 misc;            // x = exposure
out vec2 vUv;
out vec4 vFog;                // fog light to add, a = share of the thing's own light
void main()
{
    float f = exp(-distance((matModel*vec4(vertexPosition, 1.0)).xyz, viewPos)*fog.a);
    vUv = vertexTexCoord;
    vFog = vec4(fog.rgb*((1.0 - f)*misc.x), f);
    // It hides only what lies behind all of it, not the thing's own lamps.
    vec4 p = mvp*vec4(vertexPosition, 1.0), far = mvp*vec4(viewPos + (vertexPosition - viewPos)*vertexNormal.z, 1.0);
    gl_Position = vec4(p.xy, far.z/far.w*p.w, p.w);
}
