// tone.glsl - stands before each shader that calls it: light of any strength as a picture shows it, still linear
vec3 tone(vec3 c) { return clamp((c*(2.51*c + 0.03))/(c*(2.43*c + 0.59) + 0.14), 0.0, 1.0); }
