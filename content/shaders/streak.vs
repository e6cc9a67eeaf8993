#version 330
// streak.vs - long thin cards of dust and spray that stand in the air beside the road; those that fall behind come again in front
in vec3 vertexPosition;       // x = place within one round, 0 to 1
in vec2 vertexTexCoord;       // corner, -1 or 1 each
in vec3 vertexNormal;         // half the length, half the width, strength
uniform mat4 mvp;
uniform vec3 viewPos;
uniform vec3 tint;
uniform vec4 rush;            // metres of one round, rounds flown, strength
out vec3 vCard;
flat out vec3 vTint;
void main()
{
    float along = fract(vertexPosition.x - rush.y) - 0.5;
    vec3 w = vec3(viewPos.x + along*rush.x + vertexTexCoord.x*vertexNormal.x, vertexPosition.yz);
    vec2 to = viewPos.yz - w.yz;
    float d = length(to);
    w.yz += vec2(to.y, -to.x)*(vertexTexCoord.y*vertexNormal.y*min(1.0, d*0.2)/d);
    vTint = tint;
    vCard = vec3(vertexTexCoord, vertexNormal.z*rush.z*(1.0 - 4.0*along*along));
    gl_Position = mvp*vec4(w, 1.0);
}
