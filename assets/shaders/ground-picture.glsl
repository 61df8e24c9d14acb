// The picture of a map's ground, which lies on the card as brightness, and colour at half the size.
struct GroundPicture {
    sampler2D brightness;
    sampler2D colour;
};

#ifdef FRAGMENT
vec3 groundPicture(sampler2D brightness, sampler2D colour, vec2 at, float bias) {
    at.y = 1.0 - at.y;
    vec2 tint = texture(colour, at).rg - 128.0 / 255.0;
    return texture(brightness, at, bias).r + vec3(tint.x - tint.y, tint.y, -tint.x - tint.y);
}
#endif
