// A picture that flashes in one colour and fades.
uniform sampler2D picture;
uniform vec4 _FlashColor;       // = 1 1 1 1
uniform float _WhiteIntensity;  // = 1
uniform float _OverallAlpha;    // = 1
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec4 glass = texture(picture, place) * tint;
    light = vec4(mix(glass.rgb, _FlashColor.rgb * glass.a, _WhiteIntensity), glass.a) * _OverallAlpha;
}
