// A colour over a square of one unit, thinnest at one height: 0 is its lower edge, 1 its upper one.
uniform float _MiddlePosition;  // = 0.25
in vec3 spot;
in vec4 tint;
out vec4 light;

void main() { light = tint * mix(0.3, 0.88, smoothstep(0.0, 0.16, abs(spot.y + 0.5 - _MiddlePosition))); }
