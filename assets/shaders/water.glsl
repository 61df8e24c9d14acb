// Ripples and glints over the water that the ground's picture shows, carried along by the current.
#pragma blend decal
#pragma variant GLINTS _Glints
#include "common"
#include "ground-picture"
#include "map"
#include "river"

uniform GroundPicture _MainTex;
uniform sampler2D _Noise;
uniform vec2 _Flow;

VARYING vec2 texel;
VARYING vec2 local;
VARYING float grey;

#ifdef VERTEX
void main() {
    texel = uv;
    local = position.xy;
    grey = smoothstep(0.4, 1.0, riverGrey(local));
    gl_Position = projectOnGround(worldPosition(), 1.0);
}
#else
void main() {
    vec3 bed = groundPicture(_MainTex.brightness, _MainTex.color, texel, 0.0);
    float wet = smoothstep(0.02, 0.22, bed.b - bed.r);
    float time = _AnimationElapsedTime + SlowAnimationTime * 0.35;
    vec2 drifted = local - (_Flow * 9.0 + vec2(1.5, 0.8)) * time;

    float swell = noise(_Noise, drifted / vec2(230.0, 150.0)).r;
    float shine = 0.07 + swell * 0.3;
#ifdef GLINTS
    float chop = noise(_Noise, (drifted + time * vec2(-4.0, 3.0)) / vec2(85.0, 36.0) + swell * 0.08).g;
    shine += smoothstep(0.12, 0.3, chop + swell * 0.3) * 0.3;
#endif
    vec3 rgb = unknown(vec3(0.82, 0.95, 1.0), grey);
    pixel = premultiplied(vec4(rgb, clamp(shine, 0.0, 1.0) * wet));
}
#endif
