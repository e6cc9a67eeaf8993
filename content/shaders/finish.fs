#version 330
// finish.fs - the last step into the window. EDGES smooths steps, BLUR lays the speed blur or the depth of field over the sharp picture, BLOOM lets light spill over
in vec2 fragTexCoord;
uniform sampler2D texture0;   // sharp; alpha = how near the surroundings are, 0 = a vehicle
uniform sampler2D texture1;   // smeared, half size
uniform sampler2D texture2;   // spilled light, quarter size
flat in vec4 look;            // darker corners, grading, how far red parts from the other colours towards the corners, alpha from which no vehicle is in a pixel
flat in vec2 pixel;           // 1/width, 1/height
out vec4 finalColor;
void main()
{
    vec2 uv = fragTexCoord, q = uv - 0.5;
#ifdef EDGES
    // The pixels on its four sides tell which way an edge runs; those that lie along it even its steps out. A processor reads five single
    // pixels in less time than two mixed ones.
    ivec2 at = ivec2(gl_FragCoord.xy), low = max(at - 1, 0), high = min(at + 1, textureSize(texture0, 0) - 1);
    vec3 left = texelFetch(texture0, ivec2(low.x, at.y), 0).rgb, right = texelFetch(texture0, ivec2(high.x, at.y), 0).rgb;
    vec3 below = texelFetch(texture0, ivec2(at.x, low.y), 0).rgb, above = texelFetch(texture0, ivec2(at.x, high.y), 0).rgb;
    vec2 slope = 0.5*vec2(right.g - left.g, above.g - below.g);
    float steep = length(slope);
    vec2 along = abs(slope.yx)*(smoothstep(0.02, 0.09, steep)*0.8/(steep + 0.0001));
    along *= 1.0 - 0.5*along.yx;
    vec4 c = texelFetch(texture0, at, 0);
    c.rgb = c.rgb*(1.0 - along.x - along.y) + 0.5*((left + right)*along.x + (below + above)*along.y);
#else
    vec4 c = texture(texture0, uv);
#endif
    vec3 col = clamp(c.rgb, 0.0, 1.0);
#ifdef BLUR
    vec4 b = texture(texture1, uv);
    b.r = texture(texture1, uv - q*(dot(q, q)*look.z*0.018)).r;
    col = mix(col, b.rgb, b.a*smoothstep(0.004, look.w, c.a));
#endif
#ifdef BLOOM
    col = 1.0 - (1.0 - col)*(1.0 - texture(texture2, uv).rgb*0.75);
#endif
    col *= 1.0 - 0.42*dot(q, q)*look.x;
    float light = dot(col, vec3(0.25, 0.62, 0.13));
    vec3 graded = mix(col, col*col*(3.0 - 2.0*col), 0.16) + (col - light)*0.07 + vec3(0.03, 0.006, -0.036)*((light - 0.4)*min(light*5.0, 1.0));
    finalColor = vec4(mix(col, graded, look.y), 1.0);
}
