#version 330
// groundshadow.vs - the shadow's picture, laid on the ground below a truck
in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec3 vertexNormal;         // x = how much of the shadow is left there
uniform mat4 mvp;
uniform vec4 weight;          // share of sun and sky in the light on the ground
uniform vec3 poolColor;
out vec2 vUv;
out vec2 share;
flat out vec3 pool;
void main() { vUv = vertexTexCoord; share = weight.xy*vertexNormal.x; pool = poolColor; gl_Position = mvp*vec4(vertexPosition, 1.0); }
