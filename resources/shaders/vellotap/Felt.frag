// A picture that is drawn wider than it is goes on at its sides, turned round, instead of being stretched.
uniform sampler2D picture;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec2 size = vec2(textureSize(picture, 0));
    float width = abs(dFdy(place.y) / dFdx(place.x)) * size.y / size.x;  // of itself
    float x = 0.5 + (place.x - 0.5) * width;
    light = texture(picture, vec2(1.0 - abs(mod(x, 2.0) - 1.0), place.y)) * tint;
}
