#version 330
in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec4 vertexColor;
uniform mat4 mvp;
out vec2 vUv;
flat out vec3 vCol;
void main()
{
    vUv = vertexTexCoord;
    vCol = vertexColor.rgb*vertexColor.a;
    gl_Position = mvp*vec4(vertexPosition, 1.0);
}
