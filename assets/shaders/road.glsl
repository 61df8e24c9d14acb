// A road: patchy at its lowest level, whole at the standard one, with a centre line at the top one, and perhaps traffic.
#pragma layer overlay
#include "common"

uniform vec4 _Color = vec4(1.0);
uniform float _Standard = 0.0;
uniform float _Advanced = 0.0;
uniform float _CARTOGGLE_ON = 0.0;

VARYING vec2 along;

#ifdef VERTEX
void main() {
    along = uv;
    gl_Position = project(worldPosition());
}
#else
void main() {
    float fromMiddle = abs(along.y - 0.5) * 2.0;
    float wear = 0.62 + 0.2 * sin(along.x * 47.0) * sin(along.x * 19.0);
    vec3 surface = _Color.rgb * (1.0 - 0.22 * smoothstep(0.55, 0.9, fromMiddle));

    float dash = step(0.5, fract(along.x * 14.0)) * (1.0 - smoothstep(0.08, 0.2, fromMiddle));
    surface = mix(surface, vec3(1.0, 0.97, 0.9), dash * _Advanced * 0.8);

    float lane = sign(along.y - 0.5);
    float car = step(0.965, fract(along.x * 1.5 + lane * (0.3 + Seconds * 0.12))) * step(abs(fromMiddle - 0.45), 0.32);
    surface = mix(surface, lane > 0.0 ? vec3(1.0) : vec3(0.2, 0.35, 0.5), car * _CARTOGGLE_ON);

    float edge = 1.0 - smoothstep(1.0 - fwidth(fromMiddle), 1.0, fromMiddle);
    pixel = premultiplied(vec4(surface, _Color.a * edge * max(mix(wear, 1.0, _Standard), car * _CARTOGGLE_ON)));
}
#endif
