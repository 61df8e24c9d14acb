// A road: patchy at its lowest level, whole at the standard one, with a centre line at the top one, and perhaps traffic.
#pragma blend decal
#include "common"
#include "map"

uniform vec4 _Color = vec4(1.0);
uniform float _Standard;
uniform float _Advanced;
uniform float _CARTOGGLE_ON;
uniform float _AlphaBars;
uniform float _IsHighway;

VARYING vec2 along;

#ifdef VERTEX
void main() {
    along = uv;
    gl_Position = projectOnGround(worldPosition(), 2.5);
}
#else
void main() {
    float fromMiddle = abs(along.y - 0.5) * 2.0;
    float soft = fwidth(along.y) * 2.0;
    float whole = mix(0.66 + 0.16 * sin(along.x * 47.0) * sin(along.x * 19.0), 1.0, _Standard);
    vec3 surface = _Color.rgb * (1.0 - 0.3 * smoothstep(0.55, 0.9, fromMiddle));

    // A highway's worn patches are dust. From afar its whole surface thins out, and leaves its bright bed to show.
    surface = mix(surface, vec3(0.74, 0.68, 0.56), (1.0 - whole) * _IsHighway);
    whole = mix(whole, mix(0.08, 1.0, smoothstep(0.45, 0.75, _CloseUp)), _IsHighway);

    float dash = step(0.5, fract(along.x * 14.0)) * clamp((0.14 - fromMiddle) / soft + 0.5, 0.0, 1.0);
    surface = mix(surface, vec3(1.0, 0.97, 0.9), dash * _Advanced * 0.8);

    float lane = sign(along.y - 0.5);
    float car = step(0.972, fract(along.x * 1.1 + lane * (0.3 + _AnimationElapsedTime * 0.12)));
    car *= step(abs(fromMiddle - 0.45), 0.3) * _CARTOGGLE_ON * (1.0 - _Desaturate);
    surface = mix(surface, lane > 0.0 ? vec3(1.0) : vec3(0.2, 0.45, 0.65), car);

    float cover = clamp((1.0 - fromMiddle) / soft, 0.0, 1.0) * max(whole, car);
    pixel = premultiplied(vec4(greyed(surface, 0.5 * _Desaturate), _Color.a * cover * (1.0 - 0.5 * _AlphaBars)));
}
#endif
