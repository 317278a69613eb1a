// Of a picture only its edge, lit from within. The picture has a clear margin.
uniform sampler2D picture;
uniform vec2 pictureSize;
uniform vec4 _Color;   // = 1 1 1 1
uniform float _PaddingPixel;  // = 7
in vec2 place;
in vec4 tint;
out vec4 light;

// How much is clear at that many pixels around.
float Clear(float pixels) {
    float clear = 0.0;
    for (int i = 0; i < 12; ++i) {
        float angle = float(i) * 0.5236;
        clear += 1.0 - smoothstep(0.2, 0.85, texture(picture, place + vec2(cos(angle), sin(angle)) * pixels / pictureSize).a);
    }
    return clear / 12.0;
}

void main() {
    float inside = smoothstep(0.2, 0.85, texture(picture, place).a);
    float rim = smoothstep(0.0, 0.12, Clear(_PaddingPixel));
    float glow = (Clear(_PaddingPixel * 2.0) + Clear(_PaddingPixel * 3.0) + Clear(_PaddingPixel * 4.5)) * 0.4;
    light = _Color * tint.a * inside * max(rim, glow);
}
