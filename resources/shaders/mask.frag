// Leaves no colour, only its shape. The tint's alpha is the least that counts as shape.
uniform sampler2D picture;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    float alpha = texture(picture, place).a;
    if (alpha == 0.0 || alpha < tint.a) discard;
    light = vec4(0.0);
}
