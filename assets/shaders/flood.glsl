// Muddy water over the low land. Its clock starts again every five seconds, so two layers take turns to hide the jump.
#pragma layer decal
#include "common"
#include "map"

uniform sampler2D _Noise;
uniform float _Alpha;
uniform float _AnimTime;
uniform float _FlowSpeed = 0.1;
uniform float _Flood = 1.0;
uniform float _GrayIntensity;

VARYING vec2 local;

#ifdef VERTEX
void main() {
    local = position.xy;
    gl_Position = _Alpha > 0.0 ? projectOnGround(worldPosition(), 2.5) : vec4(2.0, 2.0, 2.0, 1.0);
}
#else
float eddies(float phase) { return noise(_Noise, local / vec2(330.0, 190.0) + vec2(1.0, 0.4) * phase * _FlowSpeed * 2.0).r; }

void main() {
    float phase = fract(_AnimTime / 5.0);
    float swirl = mix(eddies(phase), eddies(fract(phase + 0.5)), abs(phase * 2.0 - 1.0));
    float silt = smoothstep(-0.04, 0.16, swirl) * _Flood;
    float foam = 1.0 - smoothstep(0.0, 0.012, abs(swirl - 0.03));
    vec3 rgb = mix(vec3(0.20, 0.53, 0.74), vec3(0.50, 0.55, 0.50), silt) + swirl * 0.2 + foam * 0.16;
    pixel = premultiplied(vec4(greyed(rgb, 0.2 * _GrayIntensity), 0.86 * _Alpha));
}
#endif
