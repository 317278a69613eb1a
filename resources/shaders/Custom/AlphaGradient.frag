// A picture that is faint at its foot and whole from a part of its height on.
uniform sampler2D picture;
uniform float _Alpha;       // = 0.2
uniform float _Percentage;  // = 1
in vec2 place;
in vec4 tint;
out vec4 light;

void main() { light = texture(picture, place) * tint * mix(_Alpha, 1.0, clamp(place.y / max(_Percentage, 0.001), 0.0, 1.0)); }
