#version 330
// decal.vs - triangles in a truck's paint layout, already cut to the decal that lies on them
in vec3 vertexPosition;    // xy = place in the layout, z = how squarely the surface faces the projector
in vec2 vertexTexCoord;    // place in the decal
uniform float copies;      // 1: the texture is itself a picture in the layout
out vec3 vDecal;
void main()
{
    vDecal = mix(vec3(vertexTexCoord, vertexPosition.z), vec3(vertexPosition.xy, 1.0), copies);
    gl_Position = vec4(vertexPosition.xy*2.0 - 1.0, 0.0, 1.0);
}
