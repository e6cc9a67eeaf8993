#version 330
// decal.fs - colours are multiplied with their alpha, in the decal and in the picture
in vec3 vDecal;
uniform sampler2D texture0;
out vec4 finalColor;
void main()
{
    // Where the surface turns away, the decal would be drawn out into streaks.
    finalColor = texture(texture0, vDecal.xy)*clamp((vDecal.z - 0.1)*7.0, 0.0, 1.0);
}
