// Corners, folds and gaps get less light from all around: found in half the size, smoothed along surfaces, laid on.
in vec2 uv;
out vec4 result;
uniform vec4 step_;                         // one pixel of the picture that is read

#ifdef FIND
uniform sampler2D behind;                   // depth
uniform vec4 size;                          // see `Camera.Lens`
uniform vec4 look;                          // xy: .5 / size, zw: 1 / size
const int PAIRS = 3;
const float FARTHEST = 1.2;                 // metres

void main() {
    vec2 middle = gl_FragCoord.xy * step_.zw + step_.xy * .5;              // one of four pixels
    float depth = texture(behind, middle).r;
    bool isHeld = depth < .01;                                              // what is held has the nearest hundredth to itself
    float near = 1. - depth * (isHeld ? size.w * 100. : size.w), unit = near * (isHeld ? look.w * .01 : look.w);
    float turn = fract(dot(gl_FragCoord.xy, vec2(.25, .5625)));            // the smoothing evens the 16 turns out
    // xy: in the picture; z: how the view leans that way
    vec2 way = vec2(cos(turn * 12.), sin(turn * 12.)), lens = look.xy / unit, ray = (middle * 2.5 - 1.25) * size.xy;
    vec3 ahead = vec3(way * lens, dot(way, ray)), aside = vec3(-way.y * lens.x, way.x * lens.y, dot(vec2(-way.y, way.x), ray));
    vec3 ways[PAIRS] = vec3[](ahead, aside * .866 - ahead * .5, aside * .866 + ahead * .5);
    // Depth is even across a flat surface, as 1 / z is. Lengths are counted in it.
    float closeness = near * look.z, most = min(FARTHEST * closeness, .22) * unit / float(PAIRS * PAIRS), least = .05 * closeness * unit, dark = 0.;
    for (int i = 0; i < PAIRS; i++) {
        float share = turn + float(i), radius = most * share * share + least;
        vec3 by = ways[i] * radius;
        // Two opposite places: the surface runs straight between them, or this lies in a hollow.
        float a = texture(behind, middle + by.xy).r, b = texture(behind, middle - by.xy).r;
        float hollow = depth - (a + b) * .5, tilt = (a - b) * .59;
        float k = inversesqrt(abs(radius * radius + hollow * hollow + tilt * (tilt + by.z)));
        dark += clamp(hollow * k - .036, 0., 1.) * clamp(radius * k - .513, 0., 1.);
    }
    result = vec4(dark * 5.87 / float(PAIRS), 1. / closeness, 0., 0.);
}
#elif defined(SMOOTH)
uniform sampler2D picture;

void main() {
    float far = texture(picture, uv).g, each = 1. / (far * .06), sum = 0., weights = 0.;
    for (int i = 0; i < 4; i++) {           // each reads four pixels at once
        vec2 c = texture(picture, uv + (vec2(i & 1, i >> 1) * 2. - 1.5) * step_.xy).rg;
        float off = (c.g - far) * each, w = 1. / (1. + off * off);
        sum += w * c.r;
        weights += w;
    }
    float dark = min(sum / weights, 1.) * exp(-far * (.025 + fog.w + lowFog.x));
    result = vec4(exp2(-dark * vec2(2.55, 2.1)).xxy, 1.);
}
#else
uniform sampler2D picture;

void main() {
    result = texture(picture, uv);
}
#endif
