#version 330
// shadowblur.fs - evens out the steps between the directions from which a shadow was gathered
in vec2 fragTexCoord;
uniform sampler2D texture0;   // r = hidden from the sun, g = hidden from the sky
uniform vec2 dir;             // one pixel along the way of this pass
out vec4 finalColor;
void main()
{
    vec2 sum = vec2(0.0);
    for (int i = -3; i <= 3; i++)
    {
        vec2 way = dir*float(i);
        sum += vec2(texture(texture0, fragTexCoord + way*0.5).r, texture(texture0, fragTexCoord + way*2.0).g)*float(4 - abs(i));
    }
    finalColor = vec4(sum/16.0, 0.0, 1.0);
}
