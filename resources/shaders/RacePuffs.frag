// Puffs that drift down from a craft, grow and fade, three at a time. The picture is one of them.
uniform sampler2D picture;
uniform float _PuffLifetime;  // = 0.6
uniform float time;
in vec2 place;
in vec4 tint;
out vec4 light;

const float kHigh = 1.6;  // the box, for each of its width

void main() {
    light = vec4(0.0);
    for (int i = 0; i < 3; ++i) {
        float life = fract(time / _PuffLifetime + float(i) / 3.0);
        float size = mix(0.75, 1.0, life);
        vec2 within = vec2(place.x - 0.5, (place.y - mix(0.8, 0.25, life)) * kHigh) / size + 0.5;
        vec2 inside = step(vec2(0.0), within) * step(within, vec2(1.0));
        vec4 puff = texture(picture, clamp(within, 0.0, 1.0)) * inside.x * inside.y * (1.0 - life * life);
        light += puff * (1.0 - light.a);
    }
    light *= tint;
}
