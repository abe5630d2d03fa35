// Charcoal. The vertex colours say how much a face glows (red), how dark its lump is (green), and when it breathes (blue).
#define SHINES
uniform sampler2D _Grain;
uniform float _Heat;                        // .54 dying, 1 hot, 1.5 flaring

void surface(inout Surface s) {
    vec3 grain = texture(_Grain, at * 3.1 + tint.g).rgb;
    float breath = .8 + .2 * sin(eye.w * 2.3 + tint.b * 6.3) + .25 * (noise(place.xz * 4. + eye.w * .9) - .5);
    float cracks = fall(.0, .035, abs(grain.g - .5));
    float flank = fall(.35, .9, s.normal.y);                                   // the heat sits between the lumps
    float fire = (tint.r * 2.2 + cracks * .32 + flank * smoothstep(.3, .7, grain.r + tint.b * .3 - .12) * .5) * breath * _Heat * _Heat;
    float ash = smoothstep(.48, .62, grain.r + (1. - _Heat) * .12) * (1. - flank);
    s.color = mix(vec3(.014, .012, .014) * tint.g, vec3(.17, .16, .16) * (.6 + .4 * grain.b), ash);
    s.glow = vec3(1.5, .12, .01) * fire * fire * (1. - .7 * ash) + vec3(.3, .42, .04) * pow(max(fire - .7, 0.), 2.);
}
