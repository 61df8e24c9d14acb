// Sprites, text, particles and lines. The second texture coordinate carries a clockwise fill.
#pragma blend overlay
#include "common"

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);
uniform float _Fill = 1.0;
uniform float _Alpha = 1.0;
uniform float _GrayIntensity;

VARYING vec2 texel;
VARYING vec4 tint;
VARYING float fill;

#ifdef VERTEX
void main() {
    texel = uv;
    tint = premultiplied(color * _Color) * _Alpha;
    fill = min(uv2.x, _Fill);
    gl_Position = project(worldPosition());
}
#else
void main() {
    pixel = picture(_MainTex, texel) * tint;
    pixel.rgb = greyed(pixel.rgb, _GrayIntensity);
    if (fill < 0.999)
        pixel *= step(atan(0.5 - texel.x, 0.5 - texel.y) / 6.283185 + 0.5, fill);
}
#endif
