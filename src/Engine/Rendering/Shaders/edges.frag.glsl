// Smooths edges along their direction; alpha holds the brightness.
in vec2 uv;
out vec4 result;
uniform sampler2D picture;
uniform vec4 step_;
#ifdef GRADED
uniform vec4 look;                          // as in the pass that it stands in for: final.frag
vec4 done(vec3 c) {
    vec2 e = uv - .5;
    c -= c * (1. - c) * look.y * smoothstep(.15, .75, dot(e, e) * 1.6);     // a bright colour loses less of what is shown than of its light
    return vec4(deepened(c, look.w), 1.);
}
#else
vec4 done(vec3 c) { return vec4(c, 1.); }
#endif

void main() {
    vec2 h = step_.xy;
    vec4 here = texture(picture, uv);
    float a = texture(picture, uv + vec2(-h.x, h.y) * .5).a, b = texture(picture, uv + h * .5).a,
        c = texture(picture, uv - h * .5).a, d = texture(picture, uv + vec2(h.x, -h.y) * .5).a;
    float most = max(max(max(a, b), max(c, d)), here.a), least = min(min(min(a, b), min(c, d)), here.a);
    if (most - least < max(.04, most * .1)) { result = done(here.rgb); return; }

    vec2 g = vec2((a + b) - (c + d), (a + c) - (b + d));
    float flat_ = max((a + b + c + d) * .03125, .0078);
    g = clamp(g / (min(abs(g.x), abs(g.y)) + flat_), -8., 8.) * h;
    vec3 two = .5 * (texture(picture, uv + g * (1. / 3. - .5)).rgb + texture(picture, uv + g * (2. / 3. - .5)).rgb);
    vec3 four = two * .5 + .25 * (texture(picture, uv - g * .5).rgb + texture(picture, uv + g * .5).rgb);
    float light = dot(four, vec3(.3, .59, .11));
    result = done(light < least || light > most ? two : four);
}
