// A flat mesh in its vertex colours and picture, drawn over the solid world.
#pragma blend overlay
#include "common"

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);
uniform float _Alpha = 1.0;
uniform float _GrayIntensity;

VARYING vec2 texel;
VARYING vec4 tint;

#ifdef VERTEX
void main() {
    texel = uv;
    tint = premultiplied(color * _Color) * _Alpha;
    gl_Position = project(worldPosition());
}
#else
void main() {
    pixel = picture(_MainTex, texel) * tint;
    pixel.rgb = greyed(pixel.rgb, _GrayIntensity);
}
#endif
