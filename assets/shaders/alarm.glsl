// Warning tape inside the edge of a zone that is under attack, on a line of no width like the "edge" shader's.
#pragma blend decal
#include "common"
#include "map"
#include "standing"

uniform float _Alpha = 1.0;

// In units of the 1080-high canvas.
const float Width = 13.0;

VARYING vec2 world;
VARYING float inward;

#ifdef VERTEX
void main() {
    vec3 point = worldPosition();
    inward = uv.y;
    point += mat3(Model) * vec3(uv2, 0.0) * inward * Width * (1.0 + 0.6 * _CloseUp) * viewSize(point) / 540.0;
    world = point.xy;
    gl_Position = projectOnGround(point, mix(16.0, 5.0, _CloseUp));
}
#else
void main() {
    pixel = premultiplied(vec4(warningTape(world), _Alpha * min((1.0 - inward) / fwidth(inward), 1.0)));
}
#endif
