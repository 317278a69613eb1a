// A picture that crumbles, with a bright edge where it does.
uniform sampler2D picture;
uniform vec2 pictureSize;
uniform float _CutOffAmount;  // = 0
uniform vec4 _EdgeColor;      // = 1 0.85 1 1
in vec2 place;
in vec4 tint;
out vec4 light;

float Grain(vec2 at) { return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453); }
float Smooth(vec2 at) {
    vec2 cell = floor(at), t = smoothstep(0.0, 1.0, fract(at));
    return mix(mix(Grain(cell), Grain(cell + vec2(1, 0)), t.x),
               mix(Grain(cell + vec2(0, 1)), Grain(cell + vec2(1, 1)), t.x), t.y);
}

void main() {
    light = texture(picture, place) * tint;
    if (_CutOffAmount <= 0.0) return;
    vec2 at = place * pictureSize / 40.0;
    float left = Smooth(at) * 0.65 + Smooth(at * 2.7) * 0.35 - _CutOffAmount * 1.12 + 0.06;
    if (left < 0.0) discard;
    light = mix(_EdgeColor * light.a, light, smoothstep(0.0, 0.08, left));
}
