// The land: a picture that is already lit, and over it what the game has to say about a zone.
// The second texture coordinate holds how deep in a hollow and how far in a hill's shadow a vertex lies.
#pragma blend solid
#pragma variant REGION _InRegion
#pragma variant CLOSE _CloseUp _HexesAlone
#pragma variant MARKED _AlphaGrid _AlphaBars
#pragma variant STANDING _Stable _Attacked _Erupting _Lost
#include "common"
#include "ground-picture"
#include "map"
#include "marks"
#include "river"
#include "cells"
#include "standing"

uniform GroundPicture _MainTex;
uniform sampler2D _Noise;
uniform sampler2D _LookUpTexture;
uniform vec2 _GroundSize;
// Of a river in full colour; 0 for land.
uniform float _LeastGrey;
uniform float _Selected;
uniform float _SelectionValue;
uniform float _HexBlend;
uniform float _FogBlend;
uniform float _AmbientOcclusion;
uniform float _ShadowQuality = 2.0;

VARYING vec2 texel;
VARYING vec2 world;
VARYING vec3 light;
VARYING float greyness;

vec4 cellAt(vec2 at) { return cellColour(_LookUpTexture, (at - 0.5) * _GroundSize) * (0.2 + 0.8 * _HexBlend) * sign(_HexBlend); }

#ifdef VERTEX
void main() {
    vec3 point = worldPosition();
    texel = uv;
    world = point.xy;
    light = vec3(1.0 - 0.22 * uv2.x * _AmbientOcclusion) * (1.0 - vec3(0.085, 0.07, 0.035) * uv2.y * _ShadowQuality);
#if defined(REGION) && !defined(CLOSE)
    // From afar the cells are only a faint mottling, which is far cheaper worked out here.
    vec4 cell = cellAt(uv) * (1.0 - _Desaturate);
    light *= 1.0 - cell.a + 2.0 * cell.rgb;
#endif
    greyness = _Desaturate;
    if (_LeastGrey > 0.0)
        greyness = (riverGrey((uv - 0.5) * _GroundSize) - _LeastGrey) / (1.0 - _LeastGrey);
    gl_Position = project(point);
}
#else
void main() {
    vec3 rgb = groundPicture(_MainTex.brightness, _MainTex.color, texel, -0.35) * light;
    float closeUp = 0.0;
#ifdef CLOSE
    closeUp = _CloseUp;
    rgb *= 1.0 + noise(_Noise, mat2(0.8, 0.6, -0.6, 0.8) * world / 52.0).r * 0.2 * closeUp;
#endif

#ifdef REGION
    float grey = clamp(greyness, 0.0, 1.0);
#ifdef CLOSE
    vec4 cell = cellAt(texel) * (1.0 - grey * (1.0 - _HexBlend));
    rgb = rgb * (1.0 - cell.a) + cell.rgb;
#endif
    rgb = subdued(rgb, 0.15 * (1.0 - closeUp) * (1.0 - sign(_LeastGrey)));
    rgb = unknown(rgb, grey * (1.0 - step(1.0, _HexBlend)));
    rgb = washed(rgb, meshAt(world, fwidth(world.x)), 1.0 - 0.35 * closeUp);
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
