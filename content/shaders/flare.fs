#version 330
in vec2 vUv;
flat in vec3 vCol;
uniform sampler2D texture0;
out vec4 finalColor;
void main() { finalColor = vec4(vCol*textureLod(texture0, vUv, 0.0).r, 0.0); }
