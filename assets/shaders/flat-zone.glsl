// A zone's fill on the flat map: its part of the map's picture, with the scanner, the hatching and the grey look.
#pragma blend solid
#pragma variant MARKED SHOWSCANNER SHOWBARS
#pragma variant STANDING _Stable _Attacked _Erupting _Lost
#include "common"
#include "ground-picture"
#include "map"
#include "marks"
#include "standing"

uniform GroundPicture _MainTex;
uniform float SHOWSCANNER;
uniform float SHOWBARS;
uniform float GRAYSCALE;
uniform float _GrayIntensity;

VARYING vec2 texel;
VARYING vec2 world;

#ifdef VERTEX
void main() {
    texel = uv;
    world = worldPosition().xy;
    gl_Position = project(worldPosition());
}
#else
void main() {
    vec3 rgb = unknown(subdued(groundPicture(_MainTex.brightness, _MainTex.color, texel, 0.0), 0.28), GRAYSCALE * _GrayIntensity);
    pixel = vec4(washed(rgb, meshAt(world, fwidth(world.x)), 1.0), 1.0);
#ifdef MARKED
    pixel.rgb = marked(pixel.rgb, world, SHOWSCANNER, SHOWBARS);
#endif
}
#endif
