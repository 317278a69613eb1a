// A picture with round corners and a blur, both as long in each direction, whatever the shape of its box.
uniform sampler2D picture;
uniform vec4 _RectSize;  // = 100 100 0 0
uniform float _Radius;   // = 32
uniform float _Blur;     // = 0
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec4 sum = texture(picture, place);
    for (int i = 0; i < 16; ++i) {
        float angle = float(i) * 2.4;
        sum += texture(picture, place + vec2(cos(angle), sin(angle)) * sqrt(float(i + 1) / 16.0) * _Blur / _RectSize.xy);
    }
    vec2 corner = max(abs(place - 0.5) * _RectSize.xy - _RectSize.xy * 0.5 + _Radius, 0.0);
    light = sum / 17.0 * tint * smoothstep(_Radius + 1.0, _Radius - 1.0, length(corner));
}
