// A band of light that runs up a picture, from one colour at its foot to another at its head.
uniform sampler2D picture;
uniform vec4 _GlowTintColor1;  // = 0.24 0.91 1 1
uniform vec4 _GlowTintColor2;  // = 1 0.31 0.64 1
uniform float _Speed;          // = 0.5
uniform float _Width;          // = 0.35
uniform float time;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    light = texture(picture, place) * tint;
    float band = fract(time * _Speed) * 2.0 - 0.5;
    vec4 glow = mix(_GlowTintColor1, _GlowTintColor2, place.y);
    float strength = smoothstep(_Width, 0.0, abs(place.y + place.x * 0.35 - band));
    light.rgb += glow.rgb * glow.a * strength * light.a;
#ifdef GREY
    light.rgb = vec3(dot(light.rgb, vec3(0.299, 0.587, 0.114)));
#endif
}
