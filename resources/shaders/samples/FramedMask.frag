// A picture that is seen where its mask is. The mask's corners keep their size, only its middle stretches.
uniform sampler2D picture;
uniform sampler2D _MaskTex;
uniform vec4 _CurrentSize;  // = 100 100 0 0
uniform vec4 _TextureSize;  // = 100 100 0 0
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec2 fromEdge = min(place, 1.0 - place) * _CurrentSize.xy / _TextureSize.xy;
    vec2 at = min(fromEdge, 0.5);
    light = texture(picture, place) * tint * texture(_MaskTex, mix(at, 1.0 - at, step(0.5, place))).a;
}
