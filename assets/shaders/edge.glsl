// A line on the ground that keeps its width on the screen, with a faint dark casing to hold it against bright land.
// The mesh has no width: uv.y says which side a vertex is, and the second texture coordinate which way is across.
#pragma layer decal
#include "common"
#include "map"

uniform vec4 _Color = vec4(1.0);
uniform float _Width = 2.0;
uniform float _Casing = 0.0;
uniform float _CloseUp = 0.0;

const float CasingWidth = 2.0;

// From the line's middle, in units of the 1080-high canvas.
VARYING float offset;

#ifdef VERTEX
void main() {
    vec3 point = worldPosition();
    offset = (uv.y * 2.0 - 1.0) * (_Width * 0.5 + CasingWidth);

    // Wider up close, where the tilt foreshortens it and there is more detail to stand out from.
    point += mat3(Model) * vec3(uv2, 0.0) * offset * (1.0 + 0.6 * _CloseUp) * viewSize(point) / 540.0;
    gl_Position = projectOnGround(point, 8.0);
}
#else
void main() {
    float beyond = abs(offset) - _Width * 0.5;
    float line = clamp(0.5 - beyond / fwidth(offset), 0.0, 1.0) * _Color.a;
    float casing = _Casing * clamp(1.0 - beyond / CasingWidth, 0.0, 1.0);
    pixel = vec4(_Color.rgb * line, line + casing * (1.0 - line));
}
#endif
