// Glass that is dyed from its foot, where its pivot is, to its head. The purer a colour, the more it shines in the dark.
uniform sampler2D picture;
uniform vec4 _BottomColor;  // = 1 1 1 1
uniform vec4 _TopColor;     // = 1 1 1 1
uniform float _Height;      // = 4.8
in vec2 place;
in vec3 spot;
in vec4 tint;
out vec4 light;

void main() {
    vec4 glass = texture(picture, place) * tint;
    vec4 dye = mix(_BottomColor, _TopColor, clamp(spot.y / _Height, 0.0, 1.0));
    float purity = 1.0 - min(dye.r, min(dye.g, dye.b));
    float shine = 0.55 * glass.a + 0.45 * max(glass.r, max(glass.g, glass.b));
    light = vec4(mix(glass.rgb, dye.rgb * shine, purity), glass.a) * dye.a;
}
