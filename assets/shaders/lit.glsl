// Flat-shaded models in their vertex colours, lit by the sun.
#pragma blend solid
#include "common"
#include "map"

uniform vec4 _Color = vec4(1.0);
uniform float _DepthLift;
uniform float _Opacity = 1.0;

VARYING vec4 shade;

#ifdef VERTEX
void main() {
    shade = color * _Color;
    shade.rgb = greyed(shade.rgb * daylight(worldNormal()), _Desaturate);
    shade.a *= _Opacity;
    gl_Position = projectOnGround(worldPosition(), _DepthLift);
}
#else
void main() {
    // A solid cannot blend, so it thins out in an ordered pattern.
    if (shade.a < 0.999 && shade.a <= fract(dot(floor(gl_FragCoord.xy), vec2(0.7548777, 0.5698403))))
        discard;
    pixel = vec4(shade.rgb, 1.0);
}
#endif
