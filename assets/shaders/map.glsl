// What the shaders of the map share.

// Seconds of the game's animation, which stand still in a pause.
uniform float _AnimationElapsedTime;
uniform float _Desaturate;
// From 0, for the whole map, to 1 for the closest view.
uniform float _CloseUp;

// The look of land that nobody has reported on: the relief in unpainted plaster.
vec3 unknown(vec3 rgb, float amount) {
    return mix(rgb, (brightness(rgb) * 0.68 + 0.2) * vec3(1.02, 1.0, 0.98) + (rgb - brightness(rgb)) * 0.06, amount);
}

// Land toned down, so that what the war does to it stands out.
vec3 subdued(vec3 rgb, float amount) { return mix(rgb, vec3(0.74, 0.58, 0.36), amount); }

// Noise without end, by running to and fro across one picture of it.
vec3 noise(sampler2D source, vec2 at) { return textureLod(source, abs(fract(at * 0.5) * 2.0 - 1.0), 0.0).rgb - 0.5; }

#ifdef VERTEX
// Half the height of what the camera sees, at the distance of a point.
float viewSize(vec3 world) {
    return project(world).w / length(vec3(ViewProjection[0][1], ViewProjection[1][1], ViewProjection[2][1]));
}

// Keeps a point's place on the screen, but counts it as nearer, so that the ground it lies on cannot hide it.
vec4 projectOnGround(vec3 world, float lift) {
    vec4 clip = project(world);
    vec4 lifted = project(world + normalize(Eye - world) * lift);
    return vec4(clip.xy, lifted.z / lifted.w * clip.w, clip.w);
}
#endif
