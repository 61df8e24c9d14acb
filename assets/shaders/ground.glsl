// The land: a picture that is already lit, and over it what the game has to say about a zone.
// The second texture coordinate holds how deep in a hollow and how far in a hill's shadow a vertex lies.
#pragma layer solid
#pragma variant REGION _InRegion
#pragma variant RIVER _LeastGrey
#pragma variant SHARP_HEXES _CloseUp _HexesAlone
#pragma variant CLOSE _CloseUp
#pragma variant GREY _Desaturate _LeastGrey
#pragma variant PALE _Selected _FogBlend
#pragma variant MARKED _AlphaGrid _AlphaBars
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
VARYING float greyOfRiver;

vec4 cellAt(vec2 at) { return cellColour(_LookUpTexture, (at - 0.5) * _GroundSize) * (0.2 + 0.8 * _HexBlend) * sign(_HexBlend); }

#ifdef VERTEX
void main() {
    vec3 point = worldPosition();
    texel = uv;
    world = point.xy;
    light = vec3(1.0 - 0.22 * uv2.x * _AmbientOcclusion) * (1.0 - vec3(0.085, 0.07, 0.035) * uv2.y * _ShadowQuality);
#if defined(REGION) && !defined(SHARP_HEXES)
    // From afar the cells are only a faint mottling, which is far cheaper worked out here.
    vec4 cell = cellAt(uv) * (1.0 - _Desaturate);
    light *= 1.0 - cell.a + 2.0 * cell.rgb;
#endif
#ifdef RIVER
    greyOfRiver = (riverGrey((uv - 0.5) * _GroundSize) - _LeastGrey) / (1.0 - _LeastGrey);
#endif
    gl_Position = project(point);
}
#else
void main() {
    vec3 rgb = groundPicture(_MainTex.brightness, _MainTex.colour, texel, -0.35) * light;
    float closeUp = 0.0;
#ifdef CLOSE
    closeUp = _CloseUp;
    rgb *= 1.0 + noise(_Noise, mat2(0.8, 0.6, -0.6, 0.8) * world / 52.0).r * 0.2 * closeUp;
#endif

#ifdef REGION
#ifdef RIVER
    float grey = clamp(greyOfRiver, 0.0, 1.0);
#else
    float grey = clamp(_Desaturate, 0.0, 1.0);
#endif
#ifdef SHARP_HEXES
    vec4 cell = cellAt(texel) * (1.0 - grey * (1.0 - _HexBlend));
    rgb = rgb * (1.0 - cell.a) + cell.rgb;
#endif
#ifndef RIVER
    rgb = subdued(rgb, 0.15 * (1.0 - closeUp));
#endif
#ifdef GREY
    rgb = unknown(rgb, grey * (1.0 - step(1.0, _HexBlend)));
#endif
    rgb = washed(rgb, meshAt(world, fwidth(world.x)), 1.0 - 0.35 * closeUp);
#ifdef PALE
    rgb = mix(rgb, vec3(1.0), _Selected * (0.05 + _SelectionValue));
#endif
#elif defined(GREY)
    // The picture's dark rim is left as it is, to meet the desk.
    float dimming = _Desaturate * smoothstep(0.12, 0.3, brightness(rgb));
    rgb = greyed(rgb, 0.55 * dimming) * (1.0 - 0.15 * dimming);
#endif

#ifdef MARKED
    rgb = marked(rgb, world);
#endif
#ifdef PALE
    rgb = mix(rgb, vec3(0.72, 0.72, 0.7), _FogBlend);
#endif
    pixel = vec4(rgb, 1.0);
}
#endif
