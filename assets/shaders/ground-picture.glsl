// The picture of a map's ground: brightness, and colour at half the resolution.
struct GroundPicture {
    sampler2D brightness;
    sampler2D color;
};

#ifdef FRAGMENT
vec3 groundPicture(sampler2D brightness, sampler2D color, vec2 at, float bias) {
    at.y = 1.0 - at.y;
    vec2 tint = texture(color, at).rg - 128.0 / 255.0;
    return texture(brightness, at, bias).r + vec3(tint.x - tint.y, tint.y, -tint.x - tint.y);
}
#endif
