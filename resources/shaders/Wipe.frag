// A picture that is hidden below a height in the world.
uniform sampler2D picture;
uniform float _WipeYpos;  // = 0
in vec2 place;
in vec3 spot;
in vec4 tint;
out vec4 light;

void main() { light = texture(picture, place) * tint * smoothstep(_WipeYpos - 0.3, _WipeYpos, spot.y); }
