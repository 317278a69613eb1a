// Sweeps the next picture in, from a line across the screen outwards. The sweep's edge is frayed by a mask that
// scrolls; without one, by waves.
uniform sampler2D picture;
uniform sampler2D _NextTex;
uniform sampler2D _MaskTex;
uniform float time;
uniform float _ThreshHold;  // = 1
uniform vec4 _MaskOffset;   // = 0 0.5 0 0
uniform vec4 _CutOffRange;  // = -0.8 0.8 0 0
uniform vec4 _ScrollSpeed;  // = 0.1 0.1 0 0
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec2 scrolled = place + _ScrollSpeed.xy * time;
    float fray = texture(_MaskTex, fract(scrolled)).r * sin(scrolled.x * 14.0 + _MaskOffset.x) * 0.03;
    float away = abs(place.y * 2.0 - 1.0 - _MaskOffset.y) / (1.0 + abs(_MaskOffset.y)) + fray;
    float turnsAt = mix(_CutOffRange.y, _CutOffRange.x, clamp(away, 0.0, 1.0));
    float old = smoothstep(-0.2, 0.2, _ThreshHold - turnsAt);
    light = mix(texture(_NextTex, place), texture(picture, place), old) * tint;
}
