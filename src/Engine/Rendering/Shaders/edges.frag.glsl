// Smooths edges along their direction; alpha holds the brightness.
in vec2 uv;
out vec4 result;
uniform sampler2D picture;
uniform vec4 step_;                         // half a pixel, a sixth
uniform vec4 look;                          // as in the pass that it stands in for: final.frag

void main() {
    vec3 shown = texture(picture, uv).rgb;
    vec2 from = uv - step_.xy, to = uv + step_.xy;
    float a = texture(picture, vec2(from.x, to.y)).a, b = texture(picture, to).a;
    float c = texture(picture, from).a, d = texture(picture, vec2(to.x, from.y)).a;
    float falling = a - d, rising = b - c, steep = abs(falling) + abs(rising), sum = a + d + (b + c), least = sum * .03;
    if (steep > max(least, .04)) {
        float slant = abs(abs(falling) - abs(rising));
        vec2 way = vec2(falling + rising, falling - rising) / max(slant + least, steep * .125);
        vec4 near = texture(picture, uv + way * step_.zw) + texture(picture, uv - way * step_.zw);
        vec4 far = texture(picture, uv + way * step_.xy) + texture(picture, uv - way * step_.xy);
        bool isOther = abs(near.a + far.a - sum) > steep + slant;           // so far along the edge lies something else
        shown = (near.rgb + (isOther ? near.rgb : far.rgb)) * .25;
    }
#ifdef GRADED
    shown -= shown * (1. - shown) * look.y * vignette(uv);                       // a bright colour loses less of what is shown than of its light
    shown *= deepening(dot(shown, vec3(.3, .59, .11)), look.w).rgb;
#endif
    result = vec4(shown, 1.);
}
