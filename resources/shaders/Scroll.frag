// A pattern without end that scrolls.
uniform sampler2D picture;
uniform vec4 _Tiling;  // = 3 6.5 0 0
uniform vec4 _Offset;  // = 0 0 0 0
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    vec2 at = place * _Tiling.xy + vec2(-_Offset.x, _Offset.y);
    light = textureGrad(picture, fract(at), dFdx(at), dFdy(at)) * tint;
}
