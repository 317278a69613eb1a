// A picture that goes from one colour at its left to another at its right.
uniform sampler2D picture;
uniform vec4 _GradationColor1;  // = 1 1 1 1
uniform vec4 _GradationColor2;  // = 1 1 1 1
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec4 color = mix(_GradationColor1, _GradationColor2, place.x);
    light = texture(picture, place) * tint * vec4(color.rgb * color.a, color.a);
}
