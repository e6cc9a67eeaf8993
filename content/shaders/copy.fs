#version 330
// copy.fs - a picture of the target's own size, pixel for pixel
uniform sampler2D texture0;
out vec4 finalColor;
void main() { finalColor = texelFetch(texture0, ivec2(gl_FragCoord.xy), 0); }
