#version 330
// finish.fs - the last step into the window: speed blur over the sharp picture, light spilling over from bright spots, darker corners, grading
in vec2 fragTexCoord;
uniform sampler2D texture0;   // sharp; alpha = how near the surroundings are, 0 = a vehicle
uniform sampler2D texture1;   // smeared, half size
uniform sampler2D texture2;   // spilled light, quarter size
uniform vec4 finish;          // 1 where blur, spill, corners and grading are wanted
uniform float fringe;         // how far red parts from the other colours towards the corners
out vec4 finalColor;
void main()
{
    vec4 c = texture(texture0, fragTexCoord);
    vec3 col = c.rgb;
    vec2 q = fragTexCoord - 0.5;
    vec4 b = texture(texture1, fragTexCoord);
    b.r = texture(texture1, fragTexCoord - q*(dot(q, q)*fringe*0.018)).r;
    col = mix(col, b.rgb, finish.x*b.a*smoothstep(0.004, 0.014, c.a));
    col = 1.0 - (1.0 - col)*(1.0 - texture(texture2, fragTexCoord).rgb*(0.75*finish.y));
    col *= 1.0 - 0.42*dot(q, q)*finish.z;
    float light = dot(col, vec3(0.25, 0.62, 0.13));
    vec3 graded = mix(col, col*col*(3.0 - 2.0*col), 0.16) + (col - light)*0.07 + vec3(0.03, 0.006, -0.036)*((light - 0.4)*min(light*5.0, 1.0));
    finalColor = vec4(mix(col, graded, finish.w), 1.0);
}
