// A zone's fill on the flat map: its part of the map's picture, with the scanner, the hatching and the grey look.
#pragma layer overlay
#pragma variant MARKED SHOWSCANNER SHOWBARS
#include "common"
#include "map"
#include "marks"

uniform sampler2D _MainTex;
uniform float SHOWSCANNER = 0.0;
uniform float SHOWBARS = 0.0;
uniform float GRAYSCALE = 0.0;
uniform float _GrayIntensity = 0.0;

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
    pixel = vec4(unknown(picture(_MainTex, texel).rgb, GRAYSCALE * _GrayIntensity), 1.0);
#ifdef MARKED
    pixel.rgb = marked(pixel.rgb, world, SHOWSCANNER, SHOWBARS);
#endif
}
#endif
