// A round-ended bar ten times as long as it is high, filled from the left.
uniform float _FillAmount;  // = 1
in vec3 spot;
in vec4 tint;
out vec4 light;

float inside(vec2 at, vec2 middle, vec2 size) {
    vec2 d = abs(at - middle) - size / 2.0 + size.y / 2.0;
    float away = length(max(d, 0.0)) + min(max(d.x, d.y), 0.0) - size.y / 2.0;
    return clamp(0.5 - away / max(fwidth(at.y), 0.0001), 0.0, 1.0);
}

void main() {
    vec2 at = spot.xy * vec2(10.0, 1.0);
    float room = 9.64, wide = max(room * _FillAmount, 0.64);
    vec4 back = vec4(0.071, 0.051, 0.251, 1.0) * 0.9 * inside(at, vec2(0.0), vec2(10.0, 1.0));
    float fill = _FillAmount > 0.0 ? inside(at, vec2((wide - room) / 2.0, 0.0), vec2(wide, 0.64)) : 0.0;
    light = mix(back, vec4(1.0, 0.31, 0.64, 1.0), fill) * tint;
}
