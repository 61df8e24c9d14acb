// The colour of the lattice's cell under a point of the unmirrored map.
vec4 cellColour(sampler2D colours, vec2 point) {
    const vec2 period = vec2(54.0, 31.176914);
    const vec2 firstCentre = vec2(-963.0, -543.18445);
    vec2 at = (point - firstCentre) / period;
    vec2 even = floor(at + 0.5);
    vec2 odd = floor(at);
    vec2 toEven = (at - even) * period;
    vec2 toOdd = (at - odd - 0.5) * period;
    vec2 cell = dot(toEven, toEven) < dot(toOdd, toOdd) ? even * vec2(2.0, 1.0) : odd * vec2(2.0, 1.0) + vec2(1.0, 0.0);
    return texelFetch(colours, ivec2(cell.x, 63.0 - cell.y) & ivec2(127, 63), 0);
}
