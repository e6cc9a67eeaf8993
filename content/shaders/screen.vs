#version 330
// screen.vs - one triangle over the whole picture
in vec3 vertexPosition;
in vec2 vertexTexCoord;
uniform vec4 finish;          // see finish.fs
uniform vec2 screen;          // 1/width, 1/height
out vec2 fragTexCoord;
flat out vec4 look;
flat out vec2 pixel;
void main()
{
    fragTexCoord = vertexTexCoord;
    look = finish; pixel = screen;
    gl_Position = vec4(vertexPosition.xy, 0.0, 1.0);
}
