// Warning tape inside the edge of a zone that is under attack. The second texture coordinate's y is 1 on the edge.
#pragma layer overlay
#include "common"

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
    // Two slants of stripe make a chequer, which shows along an edge that runs any way.
    vec2 wave = sin(vec2(world.x + world.y, world.x - world.y) * 0.13 + Seconds * 1.5);
    float stripe = wave.x * wave.y;
    vec3 rgb = mix(vec3(0.12, 0.07, 0.05), vec3(1.0, 0.55, 0.15), smoothstep(-1.0, 1.0, stripe / fwidth(stripe)));
    pixel = premultiplied(vec4(rgb, _Alpha * smoothstep(0.2, 0.2 + fwidth(toEdge), toEdge)));
}
#endif
