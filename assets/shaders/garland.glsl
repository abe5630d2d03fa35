// What glows on a thing with a garland. The bulbs swell in turn, colour after colour, in a wave that runs along the wire.
#define UNLIT
uniform float _GarlandTime;                 // seconds; -1: they only shine
uniform float _AmberTwinkles;               // 0 where amber is also the light of windows and lamps

// How bright a bulb of this colour is now, about 1.
float twinkle(vec3 c) {
    bool isBlue = c.b > c.r && c.g > .6 * c.b, isGreen = c.g > c.r && c.g > c.b, isRed = c.g < .12 * c.r && c.r > .5;
    if (_GarlandTime < 0. || !(isBlue || isGreen || isRed) && _AmberTwinkles == 0.) return 1.;

    float turn = isRed ? .25 : isGreen ? .75 : isBlue ? .5 : 0.;
    float wave = .5 + .5 * sin(6.283 * (_GarlandTime * .45 - turn) - dot(place, vec3(.35, .9, .35)));
    float flicker = sin(_GarlandTime * 7. + dot(place, vec3(4.1, 3.3, 5.3)));
    float least = turn == 0. ? .55 : .25;   // most of a tree's light is amber
    return least + wave * wave * (1.9 + .4 * flicker);
}

void surface(inout Surface s) {
    bool isStar = _AmberTwinkles > 0. && s.color.r > s.color.g && s.color.b > .085 * s.color.r && s.color.g > .3 * s.color.r;
    if (isStar) {                           // paler than any bulb: it shines steadily, on all sides
        s.color *= vec3(2.6, 2.6, 1.1);     // gold, however bright
        return;
    }
    float core = max(dot(s.normal, normalize(eye.xyz - place)), 0.);        // a bulb is hot in its middle and coloured at its rim
    s.color = mix(s.color * (.35 + .65 * core), vec3(1., .9, .7) * max(s.color.r, max(s.color.g, s.color.b)), .35 * pow(core, 12.));
    s.color *= twinkle(s.color) * mix(1.6, 2. * snow.w, min(thing[1].x, 1.));
}
