// The band round a side's territory; uv.y runs from its outer edge to its inner.
#pragma blend decal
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
    float fromOutside = inward * pixels;
    float cover = clamp(min(inward, 1.0 - inward) * pixels + 0.15, 0.0, 1.0);

    // A dark outer rim holds the colour against land of the same hue.
    vec3 rgb = _Color.rgb * mix(0.3, 1.0, smoothstep(0.8, 1.8, fromOutside));

    // Past its first few pixels the band is only a glow.
    float glow = 0.55 * (1.0 - inward) * (1.0 - inward);
    float fade = mix(1.0, glow, smoothstep(3.5, 5.0, fromOutside));
    pixel = premultiplied(vec4(rgb, _Color.a * cover * fade));
}
#endif
