// A sprite that fills: the "from" look where it is empty and the "to" look where it is full.
#pragma blend overlay
#include "common"

uniform sampler2D _MainTex;
uniform sampler2D _SecondTex;
uniform vec4 _From = vec4(1.0);
uniform vec4 _To = vec4(1.0);
uniform vec4 _Pivot;
uniform float _Fill;
uniform float USE_SECOND_TEXTURE;
uniform float NO_FROM;
uniform float _FILLMODE_VERTICAL;
uniform float _FILLMODE_RADIAL;
uniform float _FILLMODE_TRANSPARENCY;
uniform float FLIP;
uniform float GRAYSCALE;

VARYING vec2 texel;
VARYING vec4 tint;

#ifdef VERTEX
void main() {
    texel = uv;
    tint = premultiplied(color);
    gl_Position = project(worldPosition());
}
#else
// How far along the fill a point lies: from the left, from the bottom, or clockwise from the top.
float along() {
    vec2 toCentre = vec2(0.5) + _Pivot.xy - texel;
    float share = _FILLMODE_RADIAL > 0.0 ? atan(toCentre.x, toCentre.y) / 6.283185 + 0.5
        : _FILLMODE_VERTICAL > 0.0 ? texel.y
        : texel.x;
    return FLIP > 0.0 ? 1.0 - share : share;
}

void main() {
    vec4 first = picture(_MainTex, texel);
    vec4 empty = first * premultiplied(_From) * (1.0 - NO_FROM);
    vec4 full = mix(first, picture(_SecondTex, texel), USE_SECOND_TEXTURE) * premultiplied(_To);
    float filled = _FILLMODE_TRANSPARENCY > 0.0 ? clamp(_Fill, 0.0, 1.0) : float(along() < _Fill);
    pixel = mix(empty, full, filled) * tint;
    pixel.rgb = greyed(pixel.rgb, GRAYSCALE);
}
#endif
