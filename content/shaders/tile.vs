#version 330
// tile.vs - baked scenery for the tile of an imposter: as prop.vs, without fog
in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec4 vertexColor;          // cube root of (tint * light / range)
uniform mat4 mvp;
uniform float tileLight;      // range times exposure
out vec2 vUv;
out vec3 vLit;                // root of a quarter of the light
void main()
{
    vec3 c = vertexColor.rgb;
    vUv = vertexTexCoord;
    vLit = sqrt(c*c*c*tileLight)*0.5;
    gl_Position = mvp*vec4(vertexPosition, 1.0);
}
