// Stars of a firework: a white-hot heart in a coloured glow, with four rays that twinkle. Their trails are bare lines of colour.
// They cover the sky and do not add to it: the evening is too bright for added light to keep its colour.
#define UNLIT

#ifdef VERTEX
// A trail has the middle of the picture all along. A star gets room for its glow, the more the farther it is.
void move(inout vec3 place, inout vec3 facing, vec4 tint) {
    if (uv.x == .5) return;
    vec3 right = normalize(vec3(clip[0].x, clip[1].x, clip[2].x)), up = normalize(vec3(clip[0].y, clip[1].y, clip[2].y));
    vec2 corner = uv * 2. - 1.;
    place += (right * corner.x + up * corner.y) * length(eye.xyz - place) * .011 * tint.a;
}
#else
void surface(inout Surface s) {
    vec2 e = abs(at * 2. - 1.);
    vec3 hue = s.color;
#ifdef DIRECT
    s.alpha = sqrt(s.alpha) * 1.2;          // blended after the toning, and without bloom, faint things are much fainter
#endif
    if (abs(at.x - .5) + fwidth(at.x) < 1e-4) {
        s.color = hue * 2.5;
        s.alpha = min(s.alpha * fall(0., 1., e.y), 1.);
        return;
    }
    float r = length(e), heart = fall(.06, .26, r), halo = fall(0., 1., r);
    float twinkle = .65 + .35 * sin(eye.w * 21. + (hue.r + hue.g + hue.b) * 173.);
    float rays = fall(0., .11, min(e.x, e.y)) * fall(.1, twinkle, r);
    s.color = hue * (2.2 + 5. * heart + 2. * rays) + heart * heart * 1.5;
    s.alpha = min(s.alpha * min(heart + rays * .8 + halo * halo * .45, 1.), 1.);
}
#endif
