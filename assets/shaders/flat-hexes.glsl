// The lattice's colours on the flat map, faintly.
#pragma blend decal
#include "common"
#include "cells"

uniform sampler2D _Lookup;

VARYING vec2 local;

#ifdef VERTEX
void main() {
    local = position.xy;
    gl_Position = project(worldPosition() - vec3(0.0, 0.0, 1.0));
}
#else
void main() { pixel = cellColour(_Lookup, local) * 0.4; }
#endif
