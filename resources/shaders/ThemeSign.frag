// A sign on a tile in a theme's colour: its shape stays, whatever it was drawn in.
uniform sampler2D picture;
uniform vec4 _Sign;  // = 1 1 1 1
in vec2 place;
in vec4 tint;
out vec4 light;

void main() { light = vec4(_Sign.rgb, 1.0) * texture(picture, place).a * tint.a; }
