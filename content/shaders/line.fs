#version 330
uniform vec4 tint;
out vec4 finalColor;
void main() { finalColor = tint; }
