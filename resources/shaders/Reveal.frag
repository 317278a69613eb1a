// A picture that appears from its middle outwards.
uniform sampler2D picture;
uniform float _Process;  // = 0
in vec2 place;
in vec4 tint;
out vec4 light;

void main() {
    float away = length(place - 0.5) * 1.5;
    light = texture(picture, place) * tint * smoothstep(0.0, 0.35, _Process * 1.4 - away);
}
