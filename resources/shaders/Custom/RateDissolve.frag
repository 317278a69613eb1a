// A picture that comes into being grain by grain, from its foot, as the rate goes from 0 to 3.
uniform sampler2D picture;
uniform float _Rate;  // = 3
in vec2 place;
in vec3 spot;
in vec4 tint;
out vec4 light;

void main() {
    float grain = fract(sin(dot(floor(spot.xy * 14.0), vec2(12.9898, 78.233))) * 43758.5453);
    light = texture(picture, place) * tint * clamp(_Rate - place.y - grain, 0.0, 1.0);
}
