// Warning tape inside the edge of a zone that is under attack. The second texture coordinate's y is 1 on the edge.
#pragma blend overlay
#include "common"
#include "standing"

uniform float _Alpha = 1.0;

VARYING vec2 world;
VARYING float toEdge;

#ifdef VERTEX
void main() {
    world = worldPosition().xy;
    toEdge = uv2.y;
    gl_Position = project(worldPosition());
}
#else
void main() {
    pixel = premultiplied(vec4(warningTape(world), _Alpha * smoothstep(0.2, 0.2 + fwidth(toEdge), toEdge)));
}
#endif
