// Corners, folds and gaps get less light from all around: found in half the size, smoothed along surfaces, laid on.
in vec2 uv;
out vec4 result;
uniform vec4 step_;                         // xy: one pixel of the picture that is read; zw: of that which is written, or from read to read

#ifdef FIND
uniform sampler2D behind;                   // depth
uniform vec4 size;                          // see `Camera.Lens`
uniform vec4 look;                          // xy: .5 / size, zw: 1 / size
const int PAIRS = 3;
const float PI = 3.14159;
const float FARTHEST = 1.2;                 // metres

void main() {
    vec2 middle = gl_FragCoord.xy * step_.zw + step_.xy * .5;              // one of four pixels
    float depth = texture(behind, middle).r;
    bool isHeld = depth < .01;                                              // what is held has the nearest hundredth to itself
    float near = 1. - depth * (isHeld ? size.w * 100. : size.w), unit = near * (isHeld ? look.w * .01 : look.w);
    // The smoothing evens out 16 turns of the pairs, and 4 lengths of the wider ones for each turn: fewer show as a pattern on walls nearby.
    float turn = fract(dot(gl_FragCoord.xy, vec2(.25, .5625))), wider = fract(dot(gl_FragCoord.xy, vec2(.375, .15625)));
    // xy: in the picture; z: how the view leans that way
    vec2 way = vec2(cos(turn * PI), sin(turn * PI)), lens = look.xy / unit, ray = (middle * 2.5 - 1.25) * size.xy;
    vec3 ahead = vec3(way * lens, dot(way, ray)), aside = vec3(-way.y * lens.x, way.x * lens.y, dot(vec2(-way.y, way.x), ray));
    vec3 ways[PAIRS] = vec3[](ahead, aside * .866 - ahead * .5, aside * .866 + ahead * .5);
    // Depth is even across a flat surface, as 1 / z is. Lengths are counted in it.
    float closeness = near * look.z, most = min(FARTHEST * closeness, .22) * unit / float(PAIRS * PAIRS), least = .05 * closeness * unit;
    vec3 dark;
    for (int i = 0; i < PAIRS; i++) {
        float share = (i == 0 ? turn : wider) + float(i), radius = most * share * share + least;
        vec3 by = ways[i] * radius;
        // Two opposite places: the surface runs straight between them, or this lies in a hollow.
        float a = texture(behind, middle + by.xy).r, b = texture(behind, middle - by.xy).r;
        float hollow = depth - (a + b) * .5, tilt = (a - b) * .59;
        float k = inversesqrt(abs(radius * radius + hollow * hollow + tilt * (tilt + by.z)));
        dark[i] = clamp(hollow * k - .036, 0., 1.) * clamp(radius * k - .513, 0., 1.);
    }
    result = vec4(vec2(dark.x, dark.y + dark.z) * (5.87 / float(PAIRS)), 1. / closeness, 0.);
}
#elif defined(SMOOTH)
uniform sampler2D picture;                  // darkness from nearby, from farther away; distance

// Over 4 x 4 pixels. The last time what comes from farther away is evened over 8 x 8, and fine lines stay sharp.
void main() {
    vec3 here = texture(picture, uv).rgb;
    float each = 1. / (here.b * .06), weights = 0.;
    vec2 sum = vec2(0);
    for (int i = 0; i < 4; i++) {           // each reads four pixels at once
        vec3 c = texture(picture, uv + vec2(i & 1, i >> 1) * step_.zw - 1.5 * step_.xy).rgb;
        float off = (c.b - here.b) * each, w = 1. / (1. + off * off);
        sum += w * c.rg;
        weights += w;
    }
    sum /= weights;
#ifdef LAST
    float dark = min(here.r + sum.g, 1.) * exp(-here.b * (.025 + fog.w + lowFog.x));
    result = vec4(exp2(-dark * vec2(2.55, 2.1)).xxy, 1.);
#else
    result = vec4(sum, here.b, 0.);
#endif
}
#else
uniform sampler2D picture;

void main() {
    result = texture(picture, uv);
}
#endif
