// The frame of cloud round the flat map; uv.y runs from 0 inside the map's edge to 1 far outside it.
#pragma blend overlay
#include "common"

uniform sampler2D _Clouds;

VARYING vec2 texel;

#ifdef VERTEX
void main() {
    texel = uv;
    gl_Position = project(worldPosition());
}
#else
void main() { pixel = picture(_Clouds, texel) * smoothstep(0.0, 0.39, texel.y); }
#endif
