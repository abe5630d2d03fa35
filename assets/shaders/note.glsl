// A quaver, as it flies out of a radio.
#define UNLIT
void surface(inout Surface s) {
    vec2 p = at * 2. - 1., head = mat2(.94, -.34, .34, .94) * (p - vec2(-.22, -.55));
    float d = length(head * vec2(1., 1.4)) - .3;                                            // the head
    d = min(d, max(abs(p.x - .04) - .05, abs(p.y - .1) - .65));                             // the stem
    float along = clamp((p.x - .04) / .42, 0., 1.);
    d = min(d, max(abs(p.y - .62 + .55 * along * along) - .17 + .12 * along, abs(p.x - .25) - .23));     // the flag
    s.color *= 2.5;                                                                         // also in a dark car
    s.alpha *= fall(-.03, .04, d);
}
