// A zone's fill on the flat map: its part of the map's picture, with the scanner, the hatching and the grey look.
#pragma layer solid
#pragma variant MARKED SHOWSCANNER SHOWBARS
#include "common"
#include "map"
#include "marks"

uniform sampler2D _MainTex;
uniform float SHOWSCANNER = 0.0;
uniform float SHOWBARS = 0.0;
uniform float GRAYSCALE = 0.0;
uniform float _GrayIntensity = 0.0;
uniform float _Stable = 0.0;
uniform float _Attacked = 0.0;
uniform float _Lost = 0.0;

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
    // The land is toned down, so that what the war does to it stands out.
    vec3 rgb = mix(picture(_MainTex, texel).rgb, vec3(0.78, 0.66, 0.44), 0.28);
    rgb = unknown(rgb, GRAYSCALE * _GrayIntensity);

    float shade = brightness(rgb);
    vec2 toThread = abs(fract(vec2(world.x + world.y, world.x - world.y) / 30.0) - 0.5) * 30.0;
    float mesh = 1.0 - smoothstep(0.6, 1.2 + 1.5 * fwidth(world.x), min(toThread.x, toThread.y));
    rgb = mix(rgb, vec3(0.52, 0.9, 0.38) * (0.62 + 0.6 * shade), 0.66 * _Stable);
    rgb = mix(rgb, vec3(0.95, 0.52, 0.2) * (0.45 + 0.8 * shade), 0.5 * _Attacked);
    rgb = mix(rgb, vec3(0.5, 0.1, 0.15) * (0.35 + shade - 0.4 * mesh), 0.86 * _Lost);
    pixel = vec4(rgb, 1.0);
#ifdef MARKED
    pixel.rgb = marked(pixel.rgb, world, SHOWSCANNER, SHOWBARS);
#endif
}
#endif
