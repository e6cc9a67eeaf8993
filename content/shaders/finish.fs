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
    // The pixels around tell which way an edge runs; two points along it even its steps out. Both lie between pixels, which are mixed here:
    // a processor reads nine single ones in less time than three mixed ones.
    ivec2 at = ivec2(gl_FragCoord.xy), low = max(at - 1, 0), high = min(at + 1, textureSize(texture0, 0) - 1);
    vec3 left = texelFetch(texture0, ivec2(low.x, at.y), 0).rgb, right = texelFetch(texture0, ivec2(high.x, at.y), 0).rgb;
    vec3 below = texelFetch(texture0, ivec2(at.x, low.y), 0).rgb, above = texelFetch(texture0, ivec2(at.x, high.y), 0).rgb;
    vec3 lowLeft = texelFetch(texture0, low, 0).rgb, highRight = texelFetch(texture0, high, 0).rgb;
    vec3 lowRight = texelFetch(texture0, ivec2(high.x, low.y), 0).rgb, highLeft = texelFetch(texture0, ivec2(low.x, high.y), 0).rgb;
    vec2 slope = 0.25*vec2(right.g + lowRight.g - left.g - lowLeft.g, above.g + highLeft.g - below.g - lowLeft.g);
    float steep = length(slope);
    vec2 along = vec2(-slope.y, slope.x)*(smoothstep(0.02, 0.09, steep)*0.8/(steep + 0.0001));
    vec2 far = abs(along), near = 1.0 - far;
    vec3 corners = along.x*along.y > 0.0 ? highRight + lowLeft : lowRight + highLeft;
    vec4 c = texelFetch(texture0, at, 0);
    c.rgb = c.rgb*(near.x*near.y) + 0.5*((left + right)*(far.x*near.y) + (below + above)*(near.x*far.y) + corners*(far.x*far.y));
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
