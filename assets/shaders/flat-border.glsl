// A ribbon inside a zone's or a territory's edge on the flat map: a line, and a glow that takes on the land's shading.
// The second texture coordinate's y is 1 on the edge and 0 at the ribbon's inner side.
#pragma blend overlay
#include "common"
#include "ground-picture"

uniform GroundPicture _WorldMap;
uniform vec4 _Color = vec4(1.0);
// The shares of the ribbon's width that the line takes, and a dark casing at its outer side.
uniform float _Line = 0.15;
uniform float _Casing;
uniform float _Glow = 0.5;
uniform float ZONESELECTED;
uniform vec2 _WorldSize = vec2(1920.0, 1080.0);

VARYING vec2 texel;
VARYING float toEdge;

#ifdef VERTEX
void main() {
    texel = worldPosition().xy / _WorldSize + 0.5;
    toEdge = uv2.y;
    gl_Position = project(worldPosition());
}
#else
void main() {
    vec4 colour = mix(_Color, vec4(1.0), ZONESELECTED);
    float line = smoothstep(-fwidth(toEdge), 0.0, toEdge - 1.0 + _Line);
    colour.rgb *= 1.0 - 0.85 * smoothstep(0.0, fwidth(toEdge), toEdge - 1.0 + _Casing);
    vec3 glow = colour.rgb * (0.5 + 0.5 * brightness(groundPicture(_WorldMap.brightness, _WorldMap.color, texel, 0.0)));
    pixel = premultiplied(vec4(mix(glow, colour.rgb, line), colour.a * max(line, toEdge * toEdge * max(_Glow, 0.6 * ZONESELECTED))));
}
#endif
