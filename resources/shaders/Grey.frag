// Takes a picture's own colours and leaves the night's violet: what is locked or not yet reached.
uniform sampler2D picture;
uniform float _EffectAmount;  // = 0
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec4 own = texture(picture, place) * tint;
    light = vec4(mix(own.rgb, dot(own.rgb, vec3(0.24, 0.47, 0.09)) * vec3(0.86, 0.76, 1.4), _EffectAmount), own.a);
}
