// Water that runs out over snow from where it was poured, in rings and with a ragged edge.
uniform vec4 _Impact;                       // x and z of that place; how far the water gets
uniform float _Spread, _Opacity;

void surface(inout Surface s) {
    vec2 away = place.xz - _Impact.xy;
    float r = length(away) * (.85 + .3 * noise(place.xz * 2.5)), edge = _Impact.z * (.15 + _Spread);
    float ring = sin(r * 13. - eye.w * 14.), front = smoothstep(edge - .3, edge - .05, r);
    s.normal = normalize(vec3(away.x, 0, away.y) / max(r, .01) * ring * .12 + vec3(0, 1, 0));
    s.color = mix(vec3(.02, .12, .34), vec3(.5, .75, 1.), max(front, smoothstep(.8, 1., ring) * .5));
    s.gloss = 1.;
    float shore = smoothstep(.02, .3, at.x - .35 * noise(place.xz * 3.));           // metres from the edge of the sheet
    s.alpha = min(1., _Opacity * 2.) * fall(edge - .08, edge, r) * shore;
}
