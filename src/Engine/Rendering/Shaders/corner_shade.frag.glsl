// Corners, folds and gaps get less light from all around: found in half the size, smoothed along surfaces, laid on.
in vec2 uv;
out vec4 result;

#ifdef FIND
uniform sampler2D behind;                   // depth
uniform vec4 size;                          // see `Camera.Lens`
const int PAIRS = 4;
const float FARTHEST = 1.2;                 // metres

const mat2 ONWARD = mat2(cos(2.4), sin(2.4), -sin(2.4), cos(2.4));      // from pair to pair

// As the eye sees it: x to the right, z ahead, in metres.
vec3 placeAt(ivec2 at, vec2 pixels) {
    float depth = texelFetch(behind, clamp(at, ivec2(0), ivec2(pixels) - 1), 0).r;
    if (depth < .01) depth *= 100.;         // what is held has the nearest hundredth to itself
    return vec3(((vec2(at) + .5) / pixels * 2. - 1.) * size.xy, 1.) * (size.z / (1. - depth * size.w));
}

void main() {
    vec2 pixels = vec2(textureSize(behind, 0));
    ivec2 middle = ivec2(gl_FragCoord.xy) * 2;                              // one of four pixels
    vec3 here = placeAt(middle, pixels), v = -normalize(here);
    float far = here.z, dark = 0.;
    ivec2 cell = ivec2(gl_FragCoord.xy) & 3;
    float turn = float((cell.x * 4 + cell.y * 9) & 15) / 16.;               // the smoothing evens the 16 turns out
    vec2 way = vec2(cos(turn * 12.), sin(turn * 12.)), each = 1. / (far * size.xy * 2.);
    for (int i = 0; i < PAIRS; i++) {
        float share = (float(i) + turn) / float(PAIRS), radius = min(FARTHEST, .22 * far) * share * share + .05;
        ivec2 by = ivec2(floor(way * min(radius * each, vec2(.2)) * pixels + .5));
        way = ONWARD * way;
        // Two opposite places: the surface runs straight between them, or this lies in a hollow.
        vec3 a = placeAt(middle + by, pixels) - here, b = placeAt(middle - by, pixels) - here;
        float a2 = dot(a, a), b2 = dot(b, b), most = radius * 2.;
        vec3 open = a * inversesqrt(a2 + 1e-6) + b * inversesqrt(b2 + 1e-6);
        float hollow = min(length(open), 2. * dot(open, v));
        dark += max(hollow - .1, 0.) * fall(.4, 1., max(a2, b2) / (most * most));
    }
    result = vec4(dark / float(PAIRS), far, 0., 0.);
}
#elif defined(SMOOTH)
uniform sampler2D picture;

void main() {
    ivec2 at = ivec2(gl_FragCoord.xy), last = textureSize(picture, 0) - 1;
    float far = texelFetch(picture, at, 0).g, sum = 0., weights = 0.;
    for (int y = -2; y < 2; y++) for (int x = -2; x < 2; x++) {
        vec2 c = texelFetch(picture, clamp(at + ivec2(x, y), ivec2(0), last), 0).rg;
        float off = (c.g - far) / (far * .06), w = 1. / (1. + off * off);
        sum += w * c.r;
        weights += w;
    }
    vec4 w = fromClip * vec4(uv * 2. - 1., 1., 1.);
    float dark = min(sum / weights, 1.) * exp(-far * (.025 + fogDensity(normalize(eye.xyz - w.xyz / w.w), far)));
    result = vec4(exp2(-dark * vec3(2.5, 2.6, 2.1)), 1.);
}
#else
uniform sampler2D picture;

void main() {
    result = texture(picture, uv + .5 / vec2(textureSize(picture, 0)));
}
#endif
