#version 330
// sprite.vs - a picture that shines by itself
in vec3 vertexPosition;
in vec2 vertexTexCoord;
uniform mat4 mvp;
uniform mat4 matModel;
uniform vec3 viewPos;
uniform vec4 fog;
uniform vec4 misc;            // exposure, light range, speed blur, time
out vec2 vUv;
out vec2 vFar;                // share of fog, speed blur
void main()
{
    float d = distance((matModel*vec4(vertexPosition, 1.0)).xyz, viewPos);
    vUv = vertexTexCoord;
    vFar = vec2(1.0 - exp(-d*fog.a), min(misc.z/max(d, 1.0), 1.0));
    gl_Position = mvp*vec4(vertexPosition, 1.0);
}
