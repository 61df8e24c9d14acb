// Included by every shader. A shader is one file, compiled twice: with VERTEX defined and with FRAGMENT defined.
// Its other uniforms are read by name from the node, then its material, then the global values.

uniform mat4 Model;
uniform mat4 ViewProjection;
uniform vec3 Eye;
// The time in seconds, for animations that have to be smooth.
uniform float FastAnimationTime;
// The same time, for idle animations that move by about a pixel in a sixth of a second. While nothing else moves, the
// picture is redrawn only six times a second.
uniform float SlowAnimationTime;

// Towards the sun, which stands in the north-west. Up from the map is negative z.
uniform vec3 _Sun = vec3(-0.48, 0.52, -0.706);

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec3 normal;
layout(location = 4) in vec2 uv2;
#define VARYING out

vec3 worldPosition() { return (Model * vec4(position, 1.0)).xyz; }
vec3 worldNormal() { return normalize(mat3(Model) * normal); }
vec4 project(vec3 world) { return ViewProjection * vec4(world, 1.0); }
#else
#define VARYING in
out vec4 pixel;
#endif

float brightness(vec3 rgb) { return dot(rgb, vec3(0.299, 0.587, 0.114)); }

vec3 greyed(vec3 rgb, float amount) { return mix(rgb, vec3(brightness(rgb)), amount); }

// Warm where the sun falls, cool where only the sky does.
vec3 daylight(vec3 facing) {
    float sun = max(dot(facing, _Sun), 0.0);
    return vec3(0.62, 0.63, 0.69) + vec3(0.56, 0.52, 0.40) * sun;
}

// Colours are blended with their alpha multiplied in, as pictures are stored.
vec4 premultiplied(vec4 rgba) { return vec4(rgba.rgb * rgba.a, rgba.a); }

// Texture coordinates run upwards, as the map does; a picture's rows run downwards.
vec4 picture(sampler2D source, vec2 at) { return texture(source, vec2(at.x, 1.0 - at.y)); }
