// A line on the ground that keeps its width on the screen, with a faint casing to hold it against land of its own shade.
// The mesh has no width: uv.x is the length so far, uv.y says which side a vertex is,
// and the second texture coordinate which way is across.
#pragma blend decal
#include "common"
#include "map"

uniform vec4 _Color = vec4(1.0);
uniform float _Width = 2.0;
uniform float _Casing;
uniform vec4 _CasingColor;
// How high a thing may stand on the line without hiding it, from afar and from close by.
uniform vec2 _Lift = vec2(14.0, 5.0);
uniform float _Widening = 0.6;
uniform float _Dashed;

const float CasingWidth = 2.0;

// Wider up close, where the tilt foreshortens it and there is more detail to stand out from.
float halfWidth() { return 0.5 * _Width * (1.0 + _Widening * _CloseUp); }

// From the line's middle, in units of the 1080-high canvas.
VARYING float offset;
VARYING float along;

#ifdef VERTEX
void main() {
    vec3 point = worldPosition();
    along = uv.x;
    offset = (uv.y * 2.0 - 1.0) * (halfWidth() + CasingWidth);
    point += mat3(Model) * vec3(uv2, 0.0) * offset * viewSize(point) / 540.0;
    gl_Position = projectOnGround(point, mix(_Lift.x, _Lift.y, _CloseUp));
}
#else
void main() {
    float beyond = abs(offset) - halfWidth();
    float line = clamp(0.5 - beyond / fwidth(offset), 0.0, 1.0) * _Color.a;
    float casing = _Casing * clamp(1.0 - beyond / CasingWidth, 0.0, 1.0);
    vec3 rgb = _Color.rgb;
    // A centre line tells a highway from a river where there is no colour to go by.
    rgb *= 1.0 - 0.85 * _Dashed * step(0.5, fract(along / 20.0)) * clamp(0.5 + (1.0 - abs(offset)) / fwidth(offset), 0.0, 1.0);
    pixel = mix(vec4(_CasingColor.rgb, 1.0) * casing, vec4(rgb, 1.0), line);
}
#endif
