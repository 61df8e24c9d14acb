// The band round a side's territory; uv.y runs from its outer edge to its inner.
#pragma layer decal
#include "common"
#include "map"

uniform vec4 _Color = vec4(1.0);

VARYING float inward;

#ifdef VERTEX
void main() {
    inward = uv.y;
    gl_Position = projectOnGround(worldPosition(), 10.0);
}
#else
void main() {
    float pixels = 1.0 / fwidth(inward);
    float solid = clamp(min(inward, 1.0 - inward) * pixels + 0.15, 0.0, 1.0);

    // Up close the band would be a broad stripe, so past its first few pixels it fades into the glow.
    float fade = mix(1.0, 0.0, smoothstep(3.5, max(pixels, 6.0), inward * pixels));
    pixel = premultiplied(vec4(_Color.rgb, _Color.a * solid * fade));
}
#endif
