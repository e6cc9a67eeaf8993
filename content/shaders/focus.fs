#version 330
// focus.fs - depth of field, drawn small; finish.fs lays it over the sharp picture by alpha. The scene left focus / distance in alpha,
// at most 1; the truck in focus has 0, and none of its colour may leak into the hall around it.
in vec2 fragTexCoord;
uniform sampler2D texture0;
uniform vec2 radius;          // of the blur at the horizon
out vec4 finalColor;
void main()
{
    vec4 c = texture(texture0, fragTexCoord);
    // Below the truck the hall is gathered too, as the pixels at its rim read from there.
    float isHall = step(0.01, c.a), spread = isHall > 0.0 ? min((1.0 - c.a)*1.6, 1.0) : 0.5;
    vec4 sum = vec4(c.rgb*c.rgb, 1.0)*(isHall + 0.001);
    float far = spread*isHall;
    for (int i = 0; i < 12; i++)
    {
        float a = float(i)*2.39996;
        vec4 t = texture(texture0, fragTexCoord + vec2(cos(a), sin(a))*sqrt((float(i) + 0.5)/12.0)*radius*spread);
        float k = step(0.01, t.a);
        sum += vec4(t.rgb*t.rgb, 1.0)*k;
        far += min((1.0 - t.a)*1.6, 1.0)*k;
    }
    finalColor = vec4(sqrt(sum.rgb/sum.a), smoothstep(0.0, 0.003, radius.y*far/sum.a));
}
