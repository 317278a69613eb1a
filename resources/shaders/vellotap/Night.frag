// A backdrop with stars that drift down over it. Like Felt, it goes on at its sides.
uniform sampler2D picture;
uniform sampler2D _Stars;
uniform float _SpeedY;
uniform float time;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec2 size = vec2(textureSize(picture, 0));
    float width = abs(dFdy(place.y) / dFdx(place.x)) * size.y / size.x;  // of itself
    float x = 0.5 + (place.x - 0.5) * width;
    x = 1.0 - abs(mod(x, 2.0) - 1.0);
    vec4 night = texture(picture, vec2(x, place.y));
    vec4 stars = texture(_Stars, vec2(x, fract(place.y + time * _SpeedY)));
    light = (stars + night * (1.0 - stars.a)) * tint;
}
