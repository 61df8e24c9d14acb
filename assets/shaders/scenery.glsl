// Trees and houses. The second texture coordinate holds the z of each one's foot, and a number of its own from 0 to 1.
// They rise out of their pictures on the ground as the camera nears; a town's new buildings show from any distance.
#pragma blend solid
#pragma variant MARKED _AlphaGrid _AlphaBars
#include "common"
#include "map"
#include "marks"

uniform float _IsNew;
uniform float _Stage;
uniform float _Damage;
uniform float _AmbientOcclusion;

VARYING vec3 shade;
VARYING vec2 world;

#ifdef VERTEX
void main() {
    vec3 point = worldPosition();
    float foot = uv2.x;
    float height = foot - point.z;
    float ruined = step(1.0 - 0.16 * _Damage, fract(uv2.y * 7.0));
    float risen = mix(1.0 - smoothstep(250.0, 335.0, viewSize(point)), step(uv2.y, _Stage * 0.5), _IsNew);

    point.z = foot - height * risen * (1.0 - 0.55 * ruined) + 4.0 * (1.0 - risen);
    world = point.xy;
    shade = mix(color.rgb, color.rgb * vec3(0.42, 0.38, 0.36), ruined) * daylight(worldNormal());
    shade *= 1.0 - (0.14 + 0.2 * _AmbientOcclusion) * (1.0 - smoothstep(0.0, 3.0, height));
    shade = unknown(shade, _Desaturate);
    gl_Position = project(point);
}
#else
void main() {
#ifdef MARKED
    pixel = vec4(marked(shade, world), 1.0);
#else
    pixel = vec4(shade, 1.0);
#endif
}
#endif
