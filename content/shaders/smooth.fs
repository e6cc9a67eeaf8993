#version 330
// smooth.fs - closes the gaps between the few samples of focus.fs
in vec2 fragTexCoord;
uniform sampler2D texture0;
uniform vec2 radius;
out vec4 finalColor;
void main()
{
    vec2 across = vec2(radius.x, -radius.y);
    finalColor = 0.25*(texture(texture0, fragTexCoord + radius) + texture(texture0, fragTexCoord - radius)
                     + texture(texture0, fragTexCoord + across) + texture(texture0, fragTexCoord - across));
}
