#version 330
// particle.vs - smoke and flames: round cards that face the camera and turn
in vec3 vertexPosition;       // middle
in vec2 vertexTexCoord;
in vec3 vertexNormal;         // corner in the picture plane, already turned
in vec4 vertexColor;          // root of a quarter of the light, alpha
uniform mat4 matView;
uniform mat4 matProjection;
uniform vec3 viewPos;
uniform vec4 fog;
uniform vec4 misc;            // exposure, light range, speed blur, time
out vec2 vUv;
flat out vec4 vCol;           // colour as a picture shows it, alpha
flat out vec3 vRoot;          // root of its own light before the exposure: a flame is as bright by day as at night
out float vClear;             // 0 where the card enters the ground, 1 from knee height on
void main()
{
    float f = exp(-distance(vertexPosition, viewPos)*fog.a);
    vUv = vertexTexCoord;
    vec3 light = vertexColor.rgb*vertexColor.rgb*4.0*f + fog.rgb*(1.0 - f);
    vCol = vec4(sqrt(tone(light*misc.x)), vertexColor.a);
    vRoot = sqrt(light);
    vec4 p = matView*vec4(vertexPosition, 1.0);
    vClear = (vertexPosition.y + dot(matView[1].xy, vertexNormal.xy))*2.0;
    p.xy += vertexNormal.xy;
    gl_Position = matProjection*p;
}
