// A river turns grey stretch by stretch. Each stretch knows the lines where it meets others, and their greys.

uniform vec4 _Seam0;
uniform vec4 _Seam1;
uniform vec4 _Seam2;
uniform float _SeamGrey0;
uniform float _SeamGrey1;
uniform float _SeamGrey2;

// The share that the water beyond a seam has in the grey of a point: a half on the seam itself.
float shareBeyond(vec4 seam, vec2 point) {
    const float reach = 56.0;
    vec2 along = seam.zw - seam.xy;
    if (along == vec2(0.0))
        return 0.0;
    vec2 nearest = seam.xy + along * clamp(dot(point - seam.xy, along) / dot(along, along), 0.0, 1.0);
    return 1.0 - smoothstep(-reach, reach, distance(point, nearest));
}

float riverGrey(vec2 point) {
    vec3 greys = vec3(_SeamGrey0, _SeamGrey1, _SeamGrey2);
    vec3 shares = vec3(shareBeyond(_Seam0, point), shareBeyond(_Seam1, point), shareBeyond(_Seam2, point));
    return _Desaturate + dot(greys - _Desaturate, shares);
}
