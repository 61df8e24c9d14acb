// A textured line with a pulse that sweeps along it. It is _Norm textures long, and the pulse starts at _Offset.
#pragma blend overlay
#include "common"

uniform sampler2D _Texture;
uniform vec4 _Color = vec4(1.0);
uniform float _Norm = 1.0;
uniform float _Offset = -1.0;

VARYING vec2 along;

#ifdef VERTEX
void main() {
    along = vec2(uv.x, uv.y * _Norm);
    gl_Position = project(worldPosition());
}
#else
void main() {
    float pulse = max(0.0, 1.0 - abs(along.y - _Offset - 0.5) * 2.0);
    vec4 pattern = textureLod(_Texture, vec2(along.x, 1.0 - fract(along.y)), 0.0);
    pixel = pattern * premultiplied(mix(_Color, vec4(1.0), pulse));
}
#endif
