// A picture that fades with the alpha of another one, which lies on the object.
uniform sampler2D picture;
uniform sampler2D _Mask;
uniform vec4 _Area;  // where it lies: lower left corner and size
uniform vec4 _Part;  // of its texture
uniform float _Inverted;
in vec2 place;
in vec3 spot;
in vec4 tint;
out vec4 light;

void main() {
    vec2 at = (spot.xy - _Area.xy) / _Area.zw;
    vec2 inside = step(vec2(0.0), at) * step(at, vec2(1.0));
    float alpha = texture(_Mask, _Part.xy + clamp(at, 0.0, 1.0) * _Part.zw).a * inside.x * inside.y;
    light = texture(picture, place) * tint * mix(alpha, 1.0 - alpha, _Inverted);
}
