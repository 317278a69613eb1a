// Of a picture only its edge, lit from within. The picture has a clear margin.
uniform sampler2D picture;
uniform vec2 pictureSize;
uniform vec4 _Color;   // = 1 1 1 1
uniform float _PaddingPixel;  // = 7
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    // How much is clear on four rings around. In one loop: drivers write short ones out, and then compile for 10 ms.
    const vec4 rings = vec4(1.0, 2.0, 3.0, 4.5);
    vec4 clear = vec4(0.0);
    for (int i = 0; i < 48; ++i) {
        vec4 own = vec4(equal(ivec4(i / 12), ivec4(0, 1, 2, 3)));
        float angle = float(i % 12) * 0.5236, pixels = _PaddingPixel * dot(own, rings);
        vec4 there = texture(picture, place + vec2(cos(angle), sin(angle)) * pixels / pictureSize);
        clear += own * (1.0 - smoothstep(0.2, 0.85, there.a));
    }
    clear /= 12.0;
    float inside = smoothstep(0.2, 0.85, texture(picture, place).a);
    float rim = smoothstep(0.0, 0.12, clear.x);
    float glow = (clear.y + clear.z + clear.w) * 0.4;
    light = _Color * tint.a * inside * max(rim, glow);
}
