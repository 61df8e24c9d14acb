// The scanner and the hatching, which a zone's ground and buildings show alike.

uniform float _SHOWSCANNER_ON;
uniform float _SHOWBARS_ON;
uniform float _AlphaGrid;
uniform float _AlphaBars;

#ifdef FRAGMENT
vec3 marked(vec3 rgb, vec2 at, float scannerOn, float barsOn) {
    float soft = fwidth(at.x);

    vec2 toLine = abs(fract(at / 14.0) - 0.5) * 14.0;
    float grid = 1.0 - smoothstep(0.0, 0.3 + soft, min(toLine.x, toLine.y));
    float sweep = fract(at.y / 260.0 + FastAnimationTime * 0.55);
    float beam = pow(1.0 - sweep, 5.0) * smoothstep(0.0, 0.012, sweep);
    float scan = 0.12 + grid * (0.4 + 0.5 * beam) + 0.4 * beam;
    rgb = mix(rgb, vec3(0.31, 0.86, 0.93), min(scan, 1.0) * _AlphaGrid * scannerOn);

    float bar = smoothstep(-soft, soft, abs(fract((at.x - at.y) / 22.0) - 0.5) * 22.0 - 6.5);
    return mix(rgb, vec3(0.12, 0.09, 0.08), (0.2 + 0.3 * bar) * _AlphaBars * barsOn);
}

vec3 marked(vec3 rgb, vec2 at) { return marked(rgb, at, _SHOWSCANNER_ON, _SHOWBARS_ON); }
#endif
