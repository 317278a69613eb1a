// The filters of SpriteUIEffect, in the order sampling, tone, gradation, detail, colour, transition, edge.
// Colours of uniforms are straight; all others are multiplied by their alpha.
uniform sampler2D picture;
uniform vec2 pictureSize;
uniform float time;
uniform vec4 _UVMask;  // = 0 0 1 1
uniform mat4 _RootViewMatrix;
uniform mat4 _GradViewMatrix;
uniform mat4 _TransitionViewMatrix;
uniform float _ToneIntensity;
uniform int _ColorFilter;
uniform float _ColorIntensity;
uniform vec4 _ColorValue;
uniform int _ColorGlow;
uniform float _SamplingIntensity;
uniform float _SamplingWidth;
uniform float _TransitionRate;
uniform int _TransitionReverse;
uniform sampler2D _TransitionTex;
uniform sampler2D _TransitionGradientTex;
uniform vec4 _TransitionTex_ST;
uniform vec2 _TransitionTex_Speed;
uniform float _TransitionWidth;
uniform float _TransitionSoftness;
uniform vec2 _TransitionRange;
uniform int _TransitionColorFilter;
uniform vec4 _TransitionColor;
uniform int _TransitionColorGlow;
uniform int _TransitionPatternReverse;
uniform float _TransitionAutoPlaySpeed;
uniform vec4 _TargetColor;
uniform float _TargetRange;
uniform float _TargetSoftness;
uniform float _EdgeWidth;
uniform int _EdgeColorFilter;
uniform vec4 _EdgeColor;
uniform int _EdgeColorGlow;
uniform float _EdgeShinyRate;
uniform float _EdgeShinyWidth;
uniform float _EdgeShinyAutoPlaySpeed;
uniform int _PatternArea;
uniform sampler2D _GradationTex;
uniform vec4 _GradationTex_ST;
uniform float _GradationIntensity;
uniform int _GradationColorFilter;
uniform vec4 _GradationColor1;
uniform vec4 _GradationColor2;
uniform vec4 _GradationColor3;
uniform vec4 _GradationColor4;
uniform int _GradationRadial;
uniform sampler2D _DetailTex;
uniform vec4 _DetailTex_ST;
uniform vec2 _DetailTex_Speed;
uniform float _DetailIntensity;
uniform vec2 _DetailThreshold;
uniform vec4 _DetailColor;
in vec2 place;
in vec3 spot;
in vec4 tint;
out vec4 light;

float unit(float x) { return clamp(x, 0.0, 1.0); }
float between(float from, float to, float x) { return unit((x - from) / max(to - from, 0.0001)); }
float luminance(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }
vec4 straight(vec4 c) { return vec4(c.rgb / max(c.a, 0.0001), c.a); }
vec2 seenBy(mat4 view) { return (view * vec4(spot, 1.0)).xy; }
vec2 repeated(vec2 at, vec4 scaleAndOffset, vec2 speed) { return fract(at * scaleAndOffset.xy + scaleAndOffset.zw + speed * time); }

vec3 toHsv(vec3 c) {
    float most = max(c.r, max(c.g, c.b)), span = max(most - min(c.r, min(c.g, c.b)), 0.0001);
    float hue = most == c.r ? (c.g - c.b) / span : most == c.g ? 2.0 + (c.b - c.r) / span : 4.0 + (c.r - c.g) / span;
    return vec3(fract(hue / 6.0), span / max(most, 0.0001), most);
}

vec3 fromHsv(vec3 c) {
    vec3 pure = clamp(abs(fract(c.x + vec3(3.0, 2.0, 1.0) / 3.0) * 6.0 - 3.0) - 1.0, 0.0, 1.0);
    return unit(c.z) * mix(vec3(1.0), pure, unit(c.y));
}

// `mode` is a ColorFilter. What glows adds its light instead of covering.
vec4 filtered(vec4 c, int mode, vec4 by, float strength, int glows) {
    if (mode == 0) return c;
    vec3 own = straight(c).rgb;
    vec3 result = mode == 1   ? own * by.rgb
                  : mode == 2 ? own + by.rgb
                  : mode == 3 ? own - by.rgb
                  : mode == 4 ? by.rgb
                  : mode == 5 ? (1.0 + luminance(own)) * 0.5 * by.rgb
                  : mode == 6 ? own * (1.0 + by.rgb)
                  : mode == 7 ? fromHsv(toHsv(own) + by.rgb)
                              : (own - 0.5) * (1.0 + by.r) + 0.5 + by.g;
    c = mix(c, vec4(clamp(result, 0.0, 1.0), 1.0) * c.a * by.a, strength);
    if (glows == 1) c.a *= 1.0 - strength;
    return c;
}

// Nothing of its neighbours on the same texture.
vec4 near(vec2 at, vec2 pixels) {
    at += pixels / pictureSize;
    vec2 inside = step(_UVMask.xy, at) * step(at, _UVMask.zw);
    return texture(picture, at) * inside.x * inside.y;
}

vec4 blurred(vec2 at, int reach) {
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (int y = -reach; y <= reach; ++y) {
        for (int x = -reach; x <= reach; ++x) {
            vec2 off = vec2(x, y) / float(reach);
            float weight = exp(-2.0 * dot(off, off));
            sum += near(at, off * 8.0 * _SamplingIntensity * _SamplingWidth) * weight;
            weights += weight;
        }
    }
    return sum / weights;
}

vec4 outlined(vec2 at, vec4 channels) {
    vec2 d = vec2(_SamplingWidth, 0.0);
    vec2 slope = vec2(dot(near(at, d) - near(at, -d), channels), dot(near(at, d.yx) - near(at, -d.yx), channels));
    return mix(texture(picture, at), vec4(unit(length(slope) * 2.0)), _SamplingIntensity);
}

vec4 sampled(vec2 at) {
#if defined(SAMPLING_BLUR_FAST)
    return blurred(at, 2);
#elif defined(SAMPLING_BLUR_MEDIUM)
    return blurred(at, 3);
#elif defined(SAMPLING_BLUR_DETAIL)
    return blurred(at, 5);
#elif defined(SAMPLING_PIXELATION)
    vec2 cells = pictureSize / (1.0 + 24.0 * _SamplingIntensity);
    return textureLod(picture, (floor(at * cells) + 0.5) / cells, 0.0);
#elif defined(SAMPLING_RGB_SHIFT)
    vec2 d = vec2(12.0 * _SamplingIntensity, 0.0);
    vec4 red = near(at, d), green = near(at, vec2(0.0)), blue = near(at, -d);
    return vec4(red.r, green.g, blue.b, max(green.a, max(red.a, blue.a)));
#elif defined(SAMPLING_EDGE_LUMINANCE)
    return outlined(at, vec4(0.299, 0.587, 0.114, 0.0));
#elif defined(SAMPLING_EDGE_ALPHA)
    return outlined(at, vec4(0.0, 0.0, 0.0, 1.0));
#else
    return texture(picture, at);
#endif
}

vec4 toned(vec4 c) {
    vec3 own = straight(c).rgb, tone = own;
#if defined(TONE_GRAYSCALE)
    tone = vec3(luminance(own));
#elif defined(TONE_SEPIA)
    tone = luminance(own) * vec3(1.07, 0.74, 0.43);
#elif defined(TONE_NEGATIVE)
    tone = 1.0 - own;
#elif defined(TONE_RETRO)
    tone = mix(vec3(0.06, 0.22, 0.06), vec3(0.61, 0.74, 0.06), floor(luminance(own) * 3.99) / 3.0);
#elif defined(TONE_POSTERIZE)
    tone = floor(own * 2.0 + 0.5) / 2.0;
#endif
    return vec4(mix(c.rgb, tone * c.a, _ToneIntensity), c.a);
}

vec4 graded(vec4 c) {
    vec2 at = seenBy(_GradViewMatrix) - 0.5;
    at = (_GradationRadial == 1 ? vec2(length(at) * 2.0 - 0.5) : at) * _GradationTex_ST.xy + 0.5 + _GradationTex_ST.zw;
    vec4 by = mix(_GradationColor1, _GradationColor2, unit(at.x));
#if defined(GRADATION_GRADIENT)
    by = straight(texture(_GradationTex, vec2(clamp(at.x, 0.002, 0.998), 0.5)));
#elif defined(GRADATION_COLOR4)
    by = mix(mix(_GradationColor3, _GradationColor4, unit(at.x)), by, unit(at.y));
#elif !defined(GRADATION_COLOR2)
    return c;
#endif
    return filtered(c, _GradationColorFilter, by, _GradationIntensity, 0);
}

vec4 detailed(vec4 c) {
    int mode = 0;
#if defined(DETAIL_MASKING)
    mode = -1;
#elif defined(DETAIL_MULTIPLY)
    mode = 1;
#elif defined(DETAIL_ADDITIVE)
    mode = 2;
#elif defined(DETAIL_SUBTRACTIVE)
    mode = 3;
#elif defined(DETAIL_REPLACE)
    mode = 4;
#elif defined(DETAIL_MULTIPLY_ADDITIVE)
    mode = 6;
#endif
    if (mode == 0) return c;
    vec4 by = straight(textureLod(_DetailTex, repeated(seenBy(_RootViewMatrix), _DetailTex_ST, _DetailTex_Speed), 0.0)) * _DetailColor;
    if (mode < 0) return c * mix(1.0, between(_DetailThreshold.x, _DetailThreshold.y, by.a), _DetailIntensity);
    return filtered(c, mode, vec4(by.rgb, 1.0), by.a * _DetailIntensity, 0);
}

// When this pixel's turn comes, from 0 to 1.
float turn() {
    float alpha = textureLod(_TransitionTex, repeated(seenBy(_TransitionViewMatrix), _TransitionTex_ST, _TransitionTex_Speed), 0.0).a;
    return _TransitionReverse == 1 ? 1.0 - alpha : alpha;
}

float rate() { return _TransitionAutoPlaySpeed == 0.0 ? _TransitionRate : fract(_TransitionRate + _TransitionAutoPlaySpeed * time); }

// Where the pixel is in the band that sweeps over the picture: below 0 it has passed, above 1 it is still to come.
float band() { return (turn() - rate() * (1.0 + _TransitionWidth)) / max(_TransitionWidth, 0.0001) + 1.0; }

vec4 inTransition(vec4 c, float edge) {
    float soft = _TransitionSoftness, dye = 0.0, stays = 1.0;
#if defined(TRANSITION_FADE)
    stays = unit(turn() + 1.0 - rate() * 2.0);
#elif defined(TRANSITION_CUTOFF)
    stays = step(rate(), turn());
#elif defined(TRANSITION_DISSOLVE) || defined(TRANSITION_MELT) || defined(TRANSITION_BURN)
    dye = 1.0 - between(1.0 - soft, 1.0, band());
    stays = between(0.0, soft, band());
#elif defined(TRANSITION_SHINY)
    dye = between(0.0, soft, band()) * between(0.0, soft, 1.0 - band());
#elif defined(TRANSITION_MASK)
    stays = between(0.0, soft, band()) * between(0.0, soft, 1.0 - band());
#elif defined(TRANSITION_PATTERN)
    dye = step(mix(_TransitionRange.x, _TransitionRange.y, rate()), turn());
    if (_TransitionPatternReverse == 1) dye = 1.0 - dye;
    dye *= _PatternArea == 1 ? 1.0 - edge : _PatternArea == 2 ? edge : 1.0;
#elif defined(TRANSITION_BLAZE)
    vec4 flame = texture(_TransitionGradientTex, vec2(clamp(band(), 0.002, 0.998), 0.5));
    return mix(flame * c.a, c, between(1.0 - soft, 1.0, band())) * between(0.0, soft, band());
#else
    return c;
#endif
    c = filtered(c, _TransitionColorFilter, _TransitionColor, dye, _TransitionColorGlow) * stays;
#ifdef TRANSITION_BURN
    c.rgb *= between(0.0, 0.6, band());
#endif
    return c;
}

float edgeAt(vec2 at) {
    float least = 1.0;
#if defined(EDGE_PLAIN) || defined(EDGE_SHINY)
    for (int i = 0; i < 12; ++i) {
        float angle = radians(30.0 * float(i));
        least = min(least, near(at, vec2(cos(angle), sin(angle)) * 20.0 * _EdgeWidth).a);
    }
#endif
    return 1.0 - least;
}

vec4 edged(vec4 c, float edge) {
#ifdef EDGE_SHINY
    vec2 around = seenBy(_RootViewMatrix) - 0.5;
    float angle = atan(around.y, around.x) / radians(180.0);
    edge *= step(fract(angle + _EdgeShinyRate + _EdgeShinyAutoPlaySpeed * time), _EdgeShinyWidth);
#endif
    return edge > 0.0 ? filtered(c, _EdgeColorFilter, _EdgeColor, edge, _EdgeColorGlow) : c;
}

float likeTarget(vec3 own) {
    float apart = -1.0;
#if defined(TARGET_HUE)
    apart = abs(fract(toHsv(own).x - toHsv(_TargetColor.rgb).x + 0.5) - 0.5);
#elif defined(TARGET_LUMINANCE)
    apart = abs(luminance(own) - luminance(_TargetColor.rgb));
#endif
    return 1.0 - between(_TargetRange * (1.0 - _TargetSoftness), _TargetRange, apart);
}

void main() {
    vec2 at = place;
#if defined(TRANSITION_MELT)
    at.y += unit(1.0 - band()) * 0.15 * (_UVMask.w - _UVMask.y);
#elif defined(TRANSITION_BURN)
    at.y -= unit(1.0 - band()) * 0.08 * (_UVMask.w - _UVMask.y);
#endif
    vec4 own = sampled(at) * tint;
    light = detailed(graded(toned(own)));
#ifdef COLOR_FILTER
    light = filtered(light, _ColorFilter, _ColorValue, _ColorIntensity, _ColorGlow);
#endif
    float edge = edgeAt(at);
    light = mix(own, edged(inTransition(light, edge), edge), likeTarget(straight(own).rgb));
}
