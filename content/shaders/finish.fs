#version 330
// finish.fs - the last step into the window: speed blur over the sharp picture, light spilling over from bright spots, darker corners
in vec2 fragTexCoord;
uniform sampler2D texture0;   // sharp; alpha = how near the surroundings are, 0 = a vehicle
uniform sampler2D texture1;   // smeared, half size
uniform sampler2D texture2;   // spilled light, quarter size
uniform vec4 finish;          // 1 where blur, spill and corners are wanted
out vec4 finalColor;
void main()
{
    vec4 c = texture(texture0, fragTexCoord);
    vec3 col = c.rgb;
    if (finish.x > 0.5)
    {
        vec4 b = texture(texture1, fragTexCoord);
        col = mix(col, b.rgb, b.a*smoothstep(0.004, 0.014, c.a));
    }
    if (finish.y > 0.5) col = 1.0 - (1.0 - col)*(1.0 - min(texture(texture2, fragTexCoord).rgb*0.75, vec3(0.95)));
    if (finish.z > 0.5) { vec2 q = fragTexCoord - 0.5; col *= 1.0 - 0.42*dot(q, q); }
    finalColor = vec4(col, 1.0);
}
