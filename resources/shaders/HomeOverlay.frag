// A picture with another one laid over it, which all users of the material share.
uniform sampler2D picture;
uniform sampler2D _OverlayTex;
uniform float _HasOverlay;      // = 0
uniform float _UseOverlay;      // = 1
uniform float _UseCustomAlpha;  // = 1
uniform float _CustomAlpha;     // = 0.6
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec4 own = texture(picture, place);
    float amount = _HasOverlay * _UseOverlay * mix(1.0, _CustomAlpha, _UseCustomAlpha);
    light = mix(own, texture(_OverlayTex, place) * own.a, amount) * tint;
}
