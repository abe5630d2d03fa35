// Something soft has burst here: a wet blot with fingers, and drops round it. It fills the square of the texture coordinates.
uniform vec4 _BaseColor;                    // linear, and how much of the cloth it hides
uniform float _Seed;

void surface(inout Surface s) {
    vec2 e = at * 2. - 1.;
    float r = length(e);
    vec2 way = e / max(r, .001), own = vec2(_Seed * 7.3, _Seed * 3.1);
    float fingers = noise(way * 3.2 + own);
    float edge = .52 + .16 * noise(way * 1.2 - own) + .36 * smoothstep(.4, .85, fingers);
    float drops = smoothstep(.7, .76, noise(e * 6. + own)) * fall(.9, 1., r);
    float lumps = noise(e * 4.5 - own);
    s.color = _BaseColor.rgb * mix(.35, .95, lumps);
    s.alpha = max(fall(edge - .06, edge, r), drops) * min(1., _BaseColor.a * (1.2 + .8 * fall(.2, .7, r)));
}
