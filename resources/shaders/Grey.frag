// Takes the colour out of a picture: what is locked or not yet reached.
uniform sampler2D picture;
uniform float _EffectAmount;  // = 0
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec4 own = texture(picture, place) * tint;
    light = vec4(mix(own.rgb, vec3(dot(own.rgb, vec3(0.24, 0.47, 0.09))), _EffectAmount), own.a);
}
