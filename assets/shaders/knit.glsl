// Knitted wool. Texture coordinates count stitches: across from the middle of the hand, and rows from the wrist.
#define FIGURE

// Zigzags round the wrist and the finger tips, a snowflake between them.
vec3 yarn(vec2 stitch, vec3 plain) {
    const vec3 white = vec3(.95, .92, .85), red = vec3(.58, .06, .03);
    float zigzag = stitch.y - abs(mod(stitch.x, 4.) - 2.);
    if (zigzag == 2. || zigzag == 16.) return red;
    if (zigzag == 3. || zigzag == 15.) return white;
    vec2 q = abs(stitch - vec2(0, 10));
    bool isFlake = min(q.x, q.y) == 0. && q.x + q.y <= 3. || q.x == q.y && q.x <= 2.;
    return isFlake ? white : plain;
}

void surface(inout Surface s) {
    vec2 p = at + vec2(.5, 0);
    float aside = abs(fract(p.x) - .5) * 2., row = p.y - aside * .55 + .3;         // each stitch is a V
    float shade = max(max(tint.r, tint.g), tint.b);
    s.color = yarn(floor(vec2(p.x, row)), s.color / shade * .87) * shade / .87;
    float loop = sin(aside * 3.1416) * (.6 + .4 * sin(fract(row) * 3.1416));
    s.color *= mix(.92, .7 + .4 * loop, fall(.15, .5, length(fwidth(p))));
    s.glow += s.color * dot(thing[4].rgb, vec3(.07));
}
