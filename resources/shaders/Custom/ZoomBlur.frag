// A picture blurred by a part of its size.
uniform sampler2D picture;
uniform float _BlurSize;  // = 0.02
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    light = vec4(0.0);
    for (int i = 0; i < 25; ++i) light += texture(picture, place + vec2(i % 5 - 2, i / 5 - 2) * _BlurSize * 0.5);
    light *= tint / 25.0;
}
