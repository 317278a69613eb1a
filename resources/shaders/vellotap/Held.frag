// The upper part of a body that hangs from its pivot: what has been held is cut off from below.
uniform sampler2D picture;
uniform float _Fill;    // = 1
uniform float _Height;  // = 1
uniform vec4 _Color;    // = 1 1 1 1
in vec2 place;
in vec3 spot;
in vec4 tint;
out vec4 light;

void main() { light = texture(picture, place) * tint * _Color.a * step(-spot.y, _Fill * _Height); }
