// A picture in a colour. Both carry their alpha in their colours.
uniform sampler2D picture;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() { light = texture(picture, place) * tint; }
