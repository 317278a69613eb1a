// A picture that stands in lava: what is below the line is hidden, and the line glows.
uniform sampler2D picture;
uniform float _Submerge;      // = 0
uniform float _EdgeSoftness;  // = 0.2
uniform float _CurvePower;    // = 2
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    const float kBend = 0.12;
    float line = _Submerge * (1.0 + _EdgeSoftness + kBend);
    float height = place.y + kBend * pow(abs(place.x * 2.0 - 1.0), _CurvePower);
    light = texture(picture, place) * tint;
    float glow = 1.0 - smoothstep(line, line + _EdgeSoftness, height);
    light.rgb = mix(light.rgb, vec3(1.0, 0.54, 0.3) * light.a, glow * 0.7);
    light *= smoothstep(line - _EdgeSoftness * 0.5, line, height);
}
