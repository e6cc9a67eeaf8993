#version 330
// groundshadow.vs - the shadow's picture, laid on the ground below a truck
in vec3 vertexPosition;
in vec2 vertexTexCoord;
uniform mat4 mvp;
out vec2 vUv;
void main() { vUv = vertexTexCoord; gl_Position = mvp*vec4(vertexPosition, 1.0); }
