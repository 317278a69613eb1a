// A white picture that fills with a gradient of three colours, from below or, with ACROSS, from the left. Its pivot is
// in its middle. An offset lets the gradient travel to and fro.
uniform sampler2D picture;
uniform float _FillAmount;          // = 0
uniform vec4 _FillColorBottom;      // = 1 1 1 1
uniform vec4 _FillColorMiddle;      // = 1 1 1 1
uniform vec4 _FillColorTop;         // = 1 1 1 1
uniform vec4 _UnfilledColorBottom;  // = 1 1 1 1
uniform vec4 _UnfilledColorMiddle;  // = 1 1 1 1
uniform vec4 _UnfilledColorTop;     // = 1 1 1 1
uniform float _GradientOffset;      // = 0
uniform float _GradientScale;       // = 0.5
in vec2 place;
in vec3 spot;
in vec4 tint;
out vec4 light;

const vec2 kSize = vec2(2.0, 0.6);  // of the bar, and the height of a digit, in units

vec3 Gradient(vec4 bottom, vec4 middle, vec4 top, float t) {
    return (t < 0.5 ? mix(bottom, middle, t * 2.0) : mix(middle, top, t * 2.0 - 1.0)).rgb;
}

void main() {
#ifdef ACROSS
    float along = clamp(spot.x / kSize.x + 0.5, 0.001, 0.999), behind = 0.45;
#else
    float along = clamp(spot.y / kSize.y + 0.5, 0.001, 0.999), behind = 1.0;
#endif
    float t = abs(fract(along * _GradientScale + _GradientOffset + 0.5) * 2.0 - 1.0);
    vec3 color = along <= _FillAmount
                     ? Gradient(_FillColorBottom, _FillColorMiddle, _FillColorTop, t)
                     : Gradient(_UnfilledColorBottom, _UnfilledColorMiddle, _UnfilledColorTop, t) * behind;
    light = texture(picture, place) * tint * vec4(color, 1.0);
}
