// What a broken dam leaves standing in the low ground: muddy at the edge, and as blue as the river where it is deep.
// Its clock starts again every five seconds, so two layers of swell take turns to hide the jump.
#pragma blend decal
#include "common"
#include "map"

uniform sampler2D _Depth;
uniform sampler2D _Noise;
uniform float _Alpha;
uniform float _AnimTime;
uniform float _FlowSpeed = 0.1;
uniform float _Flood = 1.0;
uniform float _GrayIntensity;

VARYING vec2 texel;
VARYING vec2 local;

#ifdef VERTEX
void main() {
    texel = uv;
    local = position.xy;
    gl_Position = _Alpha > 0.0 ? projectOnGround(worldPosition(), 2.5) : vec4(2.0, 2.0, 2.0, 1.0);
}
#else
float swellAt(float phase) { return noise(_Noise, local / vec2(230.0, 150.0) + vec2(1.0, 0.6) * phase * _FlowSpeed).r; }

void main() {
    float phase = fract(_AnimTime / 5.0);
    float swell = mix(swellAt(phase), swellAt(fract(phase + 0.5)), abs(phase * 2.0 - 1.0));
    float chop = noise(_Noise, mat2(0.9, 0.4, -0.4, 0.9) * local / vec2(95.0, 40.0) + swell * 0.5).g;

    // From 0 at the water's edge to 1 over the river's bed. The water rises as it fades in.
    float depth = picture(_Depth, texel).r * 2.0 - 2.0 + _Alpha * _Flood + chop * 0.05;
    float wet = smoothstep(0.0, 0.03, depth);
    vec3 rgb = mix(vec3(0.53, 0.45, 0.29), vec3(0.34, 0.55, 0.58), smoothstep(0.0, 0.35, depth));
    rgb = mix(rgb, vec3(0.20, 0.55, 0.76), smoothstep(0.25, 0.95, depth));
    rgb += 0.16 * (1.0 - smoothstep(0.02, 0.07, depth)) + swell * 0.25;
    rgb += 0.2 * smoothstep(0.12, 0.3, chop + swell * 0.3) * smoothstep(0.0, 0.5, depth);
    rgb = greyed(rgb, 0.12 * _GrayIntensity);
    pixel = premultiplied(vec4(rgb, wet * mix(0.75, 0.96, smoothstep(0.0, 0.4, depth))));
}
#endif
