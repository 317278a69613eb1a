// A cover that closes in the shape of a mask: where that is dark, first.
uniform sampler2D picture;
uniform sampler2D _MaskTex;
uniform float _Cutoff;  // = 0
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    const float edge = 0.03;
    float closed = mix(-edge, 1.0 + edge, _Cutoff) - texture(_MaskTex, place).r;
    light = texture(picture, place) * tint * smoothstep(-edge, edge, closed);
}
