// A picture in the colours of another one.
uniform sampler2D picture;
uniform sampler2D _ColorTintTex;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() { light = texture(picture, place) * tint * vec4(texture(_ColorTintTex, place).rgb * 3.0, 1.0); }
