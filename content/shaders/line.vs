#version 330
// line.vs - a band that faces the eye and is equally wide at every distance
in vec3 vertexPosition;
in vec3 vertexNormal;         // along the line; backwards for the corners of the other side
uniform mat4 matModel;
uniform mat4 matView;
uniform mat4 matProjection;
void main()
{
    const float halfWidth = 0.0008;
    mat4 toEye = matView*matModel;
    vec3 point = (toEye*vec4(vertexPosition, 1.0)).xyz;
    vec3 side = cross(mat3(toEye)*vertexNormal, point);
    gl_Position = matProjection*vec4(point + side/max(length(side), 1e-9)*halfWidth*length(point), 1.0);
}
