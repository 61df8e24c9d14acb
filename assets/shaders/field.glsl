// A plot that goes from thin stubble to green rows to a ripe crop.
// The second texture coordinate holds its number of furrows, and a number of its own from 0 to 1.
#pragma blend decal
#define STANDING
#include "common"
#include "map"
#include "standing"

uniform float _Fade;
uniform float _Stage2;
uniform float _Stage3;
uniform float _AlphaBars;

VARYING vec2 across;
VARYING float furrow;
VARYING vec4 crop;

#ifdef VERTEX
void main() {
    across = uv;
    furrow = uv.y * uv2.x;
    vec4 stubble = vec4(mix(vec3(0.62, 0.48, 0.30), vec3(0.78, 0.68, 0.40), uv2.y), 0.55);
    vec4 young = vec4(mix(vec3(0.42, 0.62, 0.22), vec3(0.62, 0.76, 0.28), uv2.y), 0.8);
    vec4 ripe = vec4(uv2.y < 0.45 ? vec3(0.90, 0.77, 0.36) : mix(vec3(0.20, 0.46, 0.18), vec3(0.40, 0.66, 0.24), uv2.y), 0.88);
    crop = mix(mix(stubble, young, _Stage2), ripe, _Stage3);
    vec3 rgb = washed(unknown(subdued(crop.rgb, 0.15 * (1.0 - _CloseUp)), _Desaturate), 0.0, 1.0 - 0.35 * _CloseUp);
    crop = vec4(rgb, crop.a * _Fade * (1.0 - 0.6 * _AlphaBars));
    gl_Position = projectOnGround(worldPosition(), 2.0);
}
#else
void main() {
    float rows = sin(furrow * 6.283185) * (1.0 - smoothstep(0.25, 0.6, fwidth(furrow)));
    vec2 inside = (0.5 - abs(across - 0.5)) / fwidth(across);
    pixel = premultiplied(vec4(crop.rgb * (1.0 + 0.11 * rows), crop.a * min(min(inside.x, inside.y), 1.0)));
}
#endif
