// A sprite that is the ground: the models that stand on it hide it.
#pragma blend decal
#include "common"

uniform sampler2D _MainTex;

VARYING vec2 texel;
VARYING vec4 tint;

#ifdef VERTEX
void main() {
    texel = uv;
    tint = premultiplied(color);
    gl_Position = project(worldPosition());
}
#else
void main() { pixel = picture(_MainTex, texel) * tint; }
#endif
