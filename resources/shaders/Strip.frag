// A tile's glass along a strip of any shape. Of its pictures the foot and the head keep their size, as in a sliced
// sprite. What is held fills with light from its foot up to a height of its own; or it turns into light at a height of
// the screen, where the finger is, and sinks into the sea. A strip that is cut level everywhere says LEVEL, the wider
// one behind it, which carries the shine of its rim, STROKE.
uniform sampler2D _MainTex;
uniform sampler2D _DownTex;
uniform vec4 _MainSlices;    // = 1 1 0.3 0.3
uniform vec4 _DownSlices;    // = 1 1 0.3 0.3
uniform float _TotalHeight;  // = 1
uniform float _HoldHeight;   // = 0
uniform float _WipeYpos;     // = 2
uniform float _Held;         // = 0
uniform float _Alpha;        // = 1
uniform float _DownAlpha;    // = 1
uniform float _Slur;         // = 0
uniform float _Trill;        // = 0
uniform vec4 _Color;         // = 1 1 1 1
uniform vec4 _DownColor;     // = 1 1 1 1
in vec2 place;
in float rise;
in float height;
in vec4 tint;
out vec4 light;

const float kHalfScreen = 10.66;  // in units
const float kReach = 4.5;         // of the light above a finger
const float kDepth = 4.2;         // and below it
const float kHead = 3.0;          // where the slur begins
const vec3 kInk = vec3(0.071, 0.051, 0.251);

float Sliced(float along, float total, vec4 slices) {
    float fits = min(1.0, total / (slices.x + slices.y));
    float foot = slices.x * fits, head = slices.y * fits;
    if (along < foot) return along / foot * slices.z;
    if (along > total - head) return 1.0 - (total - along) / head * slices.w;
    return mix(slices.z, 1.0 - slices.w, (along - foot) / max(total - foot - head, 0.0001));
}

// The line that leads the finger, as wide as it should be however steep the strip is there. A trill ripples.
float Slur(float along) {
    float pixel = abs(dFdy(height)) * kHalfScreen;
    float beside = place.x - 0.5 - _Trill * 0.4 * sin((along - kHead) * 5.2) * smoothstep(kHead, kHead + 0.8, along);
    float away = abs(beside) / max(length(vec2(dFdx(beside), dFdy(beside))), 0.00001) * pixel;
    float ends = smoothstep(0.0, pixel, min(along - kHead, _TotalHeight - 0.9 - along));
    return (1.0 - smoothstep(_Slur * 0.5 - pixel * 0.5, _Slur * 0.5 + pixel * 0.5, away)) * ends;
}

void main() {
    float above = (height + _WipeYpos / 1.3) * kHalfScreen;
#ifdef LEVEL
    float along = rise;
#else
    float along = place.y * _TotalHeight;
#endif
#ifdef STROKE
    float edge = min(place.x, 1.0 - place.x) * 2.0;
    float ends = smoothstep(0.0, 0.9, min(along, _TotalHeight - along));
    light = texture(_DownTex, vec2(0.5, 0.4)) * smoothstep(0.0, 0.3, edge) * ends * step(0.0, above) * 0.6 * _Alpha;
#else
    vec4 glass = texture(_MainTex, vec2(place.x, Sliced(along, _TotalHeight, _MainSlices))) * tint * _Color * _Alpha;
    float near = above < 0.0 ? max(1.0 + above / kDepth, 0.0) : max(1.0 - above / kReach, 0.0);
    vec4 shine = texture(_DownTex, vec2(place.x, 0.5 + near * near * 0.42)) * _Held;
    shine *= above < 0.0 ? near : near * near;
    if (along < _HoldHeight) {
        shine = texture(_DownTex, vec2(place.x, Sliced(along, max(_HoldHeight, 0.01), _DownSlices)));
    }
    shine *= _DownColor * _DownAlpha * smoothstep(0.0, 0.8, glass.a);
    float whole = step(0.0, above);
    light = shine + glass * whole * (1.0 - shine.a);
    if (_Slur > 0.0) light = mix(light, vec4(kInk, 1.0) * _Alpha, Slur(along) * whole);
#endif
}
