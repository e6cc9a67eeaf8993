#version 330
uniform vec4 lineColour;
out vec4 finalColor;
void main() { finalColor = lineColour; }
