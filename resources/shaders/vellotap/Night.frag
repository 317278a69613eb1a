// A backdrop with stars that drift down over it.
uniform sampler2D picture;
uniform sampler2D _Stars;
uniform float _SpeedY;
uniform float time;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec4 night = texture(picture, place);
    vec4 stars = texture(_Stars, vec2(place.x, fract(place.y + time * _SpeedY)));
    light = (stars + night * (1.0 - stars.a)) * tint;
}
