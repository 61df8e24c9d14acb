// Clouds, and their shadows where z is 0. A patch's corners all lie at its middle, with their offsets in the normal;
// the second texture coordinate holds a number of the cloud's own, and its place in the order of clearing away.
#pragma blend overlay
#include "common"
#include "map"

uniform sampler2D _Noise;
uniform float _CloudSoftness = 1.63;
uniform float _ShadowQuality = 2.0;

const vec2 Sky = vec2(2900.0, 1600.0);
const vec2 Wind = vec2(-9.0, 3.5);

VARYING vec2 across;
VARYING vec2 patchOfNoise;
VARYING vec4 tint;
VARYING float edge;

#ifdef VERTEX
void main() {
    float isShadow = step(-1.0, position.z);
    vec2 middle = position.xy + Wind * (0.7 + 0.6 * uv2.x) * _AnimationElapsedTime;
    middle = mod(middle + Sky / 2.0, Sky) - Sky / 2.0;
    vec2 fromRim = Sky / 2.0 - abs(middle);

    // 1.63 is a full sky seen from afar, 2.13 a thin one, and 4.13 none at all.
    float thinning = _CloudSoftness - 1.63;
    float strength = (1.0 - smoothstep(0.0, 0.45, thinning * 0.55 - fract(uv2.y * 4.0) * 0.35)) * (1.0 - smoothstep(0.3, 1.5, thinning));
    strength *= smoothstep(0.0, 200.0, min(fromRim.x, fromRim.y));

    across = uv * 2.0 - 1.0;
    patchOfNoise = uv * vec2(0.45, 0.4) + vec2(uv2.x, uv2.y) * 0.55;
    tint = mix(vec4(1.0, 0.99, 0.97, 0.36), vec4(0.08, 0.1, 0.2, 0.17), isShadow) * vec4(1.0, 1.0, 1.0, strength);
    edge = mix(0.75, 0.15 + 0.25 * _ShadowQuality, isShadow);
    vec2 point = middle + normal.xy * step(0.004, strength) - _Sun.xy * 95.0 * isShadow;
    gl_Position = project(vec3(point, position.z));
}
#else
void main() {
    float body = 1.0 - dot(across, across);
    float density = body * 0.75 + noise(_Noise, patchOfNoise).r * 2.2 * min(body * 2.5, 1.0) - 0.3;
    pixel = premultiplied(vec4(tint.rgb, tint.a * smoothstep(0.0, edge, density) * step(0.0, body)));
}
#endif
