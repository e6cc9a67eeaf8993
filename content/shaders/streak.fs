#version 330
in vec3 vCard;                // place on the card, strength
flat in vec3 vTint;
out vec4 finalColor;
void main()
{
    vec2 k = 1.0 - vCard.xy*vCard.xy;
    finalColor = vec4(vTint, k.x*k.y*vCard.z);
}
