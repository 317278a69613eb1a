// The upper part of a picture whose pivot is in its middle.
uniform sampler2D picture;
uniform float _Fill;    // = 1
uniform float _Height;  // = 4.8
in vec2 place;
in vec3 spot;
in vec4 tint;
out vec4 light;

void main() { light = texture(picture, place) * tint * step(0.5 - spot.y / _Height, _Fill); }
