// How the war stands in a zone, on either map. Each standing has a shade of its own, to be read without the colours.
// Land is only washed in it where STANDING is defined.

uniform float _Stable;
uniform float _Attacked;
uniform float _Lost;
uniform float _Erupting;

// The mesh that lies over lost land, for a pixel that is `soft` map units wide.
float meshAt(vec2 world, float soft) {
    vec2 toThread = abs(fract(vec2(world.x + world.y, world.x - world.y) / 30.0) - 0.5) * 30.0;
    return clamp((0.9 - min(toThread.x, toThread.y)) / (1.5 * soft) + 0.5, 0.0, 1.0);
}

vec3 washed(vec3 rgb, float mesh, float strength) {
#ifdef STANDING
    float shade = brightness(rgb);
    rgb = mix(rgb, vec3(0.95, 0.52, 0.2) * (0.45 + 0.8 * shade), (0.55 * _Attacked + 0.3 * _Erupting * (1.0 - _Attacked)) * strength);
    rgb = mix(rgb, vec3(0.56, 0.88, 0.46) * (0.46 + 0.92 * shade), 0.62 * _Stable * strength);
    rgb = mix(rgb, vec3(0.58, 0.13, 0.17) * (0.36 + 1.15 * shade + 0.55 * mesh), 0.86 * _Lost * strength);
#endif
    return rgb;
}

#ifdef FRAGMENT
// Two slants of stripe make a chequer, which shows along an edge that runs any way.
vec3 warningTape(vec2 world) {
    vec2 wave = sin(vec2(world.x + world.y, world.x - world.y) * 0.13 + SlowAnimationTime * 1.5);
    float stripe = wave.x * wave.y;
    return mix(vec3(0.12, 0.07, 0.05), vec3(1.0, 0.62, 0.18), smoothstep(-1.0, 1.0, stripe / fwidth(stripe)));
}
#endif
