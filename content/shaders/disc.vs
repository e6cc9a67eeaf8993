#version 330
// disc.vs - a round part of the window, before everything else
in vec3 vertexPosition;
uniform vec4 disc;            // middle, half width and height; the window runs from -1 to 1
void main() { gl_Position = vec4(disc.xy + vertexPosition.xy*disc.zw, -0.9999, 1.0); }
