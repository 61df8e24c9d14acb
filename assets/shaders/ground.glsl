// The land: a picture that is already lit, and over it what the game has to say about a zone.
// The second texture coordinate holds how deep in a hollow and how far in a hill's shadow a vertex lies.
#pragma layer solid
#pragma variant REGION _InRegion
#pragma variant RIVER _LeastGrey
#pragma variant HEXES _HexBlend
#pragma variant CLOSE _CloseUp
#pragma variant MARKED _AlphaGrid _AlphaBars
#include "common"
#include "map"
#include "marks"
#include "river"

uniform sampler2D _MainTex;
uniform sampler2D _Noise;
uniform sampler2D _Territories;
uniform sampler2D _LookUpTexture;
uniform vec2 _GroundSize;
uniform float _LeastGrey = 0.0;
uniform float _Selected = 0.0;
uniform float _SelectionValue = 0.0;
uniform float _HexBlend = 0.0;
uniform float _FogBlend = 0.0;
uniform float _CloseUp = 0.0;
uniform float _AmbientOcclusion = 0.0;
uniform float _ShadowQuality = 2.0;

VARYING vec2 texel;
VARYING vec2 world;
VARYING vec3 light;

#ifdef VERTEX
void main() {
    vec3 point = worldPosition();
    texel = uv;
    world = point.xy;
    light = vec3(1.0 - 0.22 * uv2.x * _AmbientOcclusion) * (1.0 - vec3(0.085, 0.07, 0.035) * uv2.y * _ShadowQuality);
    gl_Position = project(point);
}
#else
// The colour of the lattice's cell under a point of the unmirrored map.
vec4 cellColour(vec2 point) {
    const vec2 period = vec2(54.0, 31.176914);
    const vec2 firstCentre = vec2(-963.0, -543.18445);
    vec2 at = (point - firstCentre) / period;
    vec2 even = floor(at + 0.5);
    vec2 odd = floor(at);
    vec2 toEven = (at - even) * period;
    vec2 toOdd = (at - odd - 0.5) * period;
    vec2 cell = dot(toEven, toEven) < dot(toOdd, toOdd) ? even * vec2(2.0, 1.0) : odd * vec2(2.0, 1.0) + vec2(1.0, 0.0);
    return texelFetch(_LookUpTexture, ivec2(cell.x, 63.0 - cell.y) & ivec2(127, 63), 0);
}

void main() {
    vec3 rgb = texture(_MainTex, vec2(texel.x, 1.0 - texel.y), -0.35).rgb * light;
#ifdef CLOSE
    rgb *= 1.0 + noise(_Noise, mat2(0.8, 0.6, -0.6, 0.8) * world / 52.0).r * 0.2 * _CloseUp;
#endif

#ifdef REGION
#ifdef RIVER
    float grey = clamp((riverGrey((texel - 0.5) * _GroundSize) - _LeastGrey) / (1.0 - _LeastGrey), 0.0, 1.0);
#else
    float grey = clamp(_Desaturate, 0.0, 1.0);
#endif
#ifdef HEXES
    vec4 cell = cellColour((texel - 0.5) * _GroundSize) * (0.2 + 0.8 * _HexBlend) * (1.0 - grey * (1.0 - _HexBlend));
    rgb = rgb * (1.0 - cell.a) + cell.rgb;
#endif
    rgb = unknown(rgb, grey * (1.0 - step(1.0, _HexBlend)));
    rgb = claimed(rgb, _Territories, world / _GroundSize);
    rgb = mix(rgb, vec3(1.0), _Selected * (0.05 + _SelectionValue));
#else
    // The picture's dark rim is left as it is, to meet the desk.
    float dimming = _Desaturate * smoothstep(0.12, 0.3, brightness(rgb));
    rgb = greyed(rgb, 0.55 * dimming) * (1.0 - 0.15 * dimming);
#endif

#ifdef MARKED
    rgb = marked(rgb, world);
#endif
    pixel = vec4(mix(rgb, vec3(0.72, 0.72, 0.7), _FogBlend), 1.0);
}
#endif
