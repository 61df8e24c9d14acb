// Water on the flat map. Its clock starts again every five seconds, in which the ripples move on by whole waves.
#pragma blend decal
#include "common"
#include "map"

uniform vec4 _Color = vec4(0.29, 0.64, 0.84, 1.0);
uniform float _AnimTime;
uniform float _FlowSpeed = 0.1;
uniform float _GrayIntensity;

VARYING vec2 world;

#ifdef VERTEX
void main() {
    world = worldPosition().xy;
    gl_Position = projectOnGround(worldPosition(), 1.0);
}
#else
void main() {
    float phase = _AnimTime * _FlowSpeed * 2.0 * 6.283185;
    float ripple = sin(world.y * 0.5 + 2.0 * sin(world.x * 0.11 + phase)) * sin(world.x * 0.17 - world.y * 0.05 - phase);
    vec3 rgb = _Color.rgb * 0.9 + 0.07 * smoothstep(0.55, 0.95, ripple);
    pixel = premultiplied(vec4(unknown(rgb, _GrayIntensity), _Color.a));
}
#endif
