#version 330
in vec3 vCard;                // place on the card, strength
uniform vec3 tint;
out vec4 finalColor;
void main()
{
    vec2 k = 1.0 - vCard.xy*vCard.xy;
    finalColor = vec4(tint, k.x*k.y*vCard.z);
}
