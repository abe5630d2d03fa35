// What a window shows from inside. Things stand in planes parallel to the wall, so they shift as the viewer moves:
// the forest, a neighbour's house, the fence, snowy firs, and flakes just behind the glass.
#define UNLIT
const float GROUND = -.2;       // height of the snow

// Where the view meets a plane that many metres outside: x along the wall, y above the snow.
vec2 outside(vec3 d, vec3 outwards, float metres) {
    vec3 p = place + d * (metres / max(dot(d, outwards), .05));
    return vec2(dot(p.xz, vec2(outwards.z, -outwards.x)), p.y - GROUND);
}

vec3 cottage(vec3 c, vec2 p, vec3 snowColor) {
    p.x = mod(p.x + 9., 34.) - 17.;
    float x = abs(p.x), roof = 7.2 - x * .85 - p.y;
    if (x < 3.4 && roof > 0.) c = mix(fog.rgb * .4, vec3(.16, .06, .04), .6);
    if (x < 4.2 && roof > -.3 && roof < .6) c = snowColor;
    vec2 pane = abs(vec2(x - 1.6, p.y - 2.9));
    return max(pane.x, pane.y) < .65 && min(pane.x, pane.y) > .07 ? vec3(1.8, .9, .25) : c;
}

vec3 snowyFir(vec3 c, vec2 p, vec3 snowColor) {
    float tree = floor(p.x / 7.), x = p.x - (tree + .35 + .3 * hash(vec2(tree, 1.))) * 7.;
    float up = p.y / (4.5 + 4. * hash(vec2(tree, 2.))), tier = fract(up * 5. + .06 * sin(x * 7.));
    float inside = smoothstep(0., .04, 2.2 * (1. - up) * (1. - .42 * tier) - abs(x)) * step(.03, up) * step(up, 1.);
    vec3 needles = vec3(.012, .04, .05) + fog.rgb * .06;
    return mix(c, mix(needles, snowColor * (.85 - .13 * x), smoothstep(.4, .46, tier + .1 * sin(x * 5. + tree))), inside);
}

float flakes(vec2 p, float cell) {
    p = (p + vec2(.25 * sin(eye.w * .6 + cell * 9.), eye.w * .55)) / cell;
    vec2 spot = vec2(hash(floor(p)), hash(floor(p) + 7.)) * .8 + .1;
    return fall(.008, .022, length(fract(p) - spot) * cell);
}

void surface(inout Surface s) {
    vec3 d = normalize(place - eye.xyz), outwards = s.normal * sign(dot(s.normal, d));
    vec3 horizon = skyColor(normalize(vec3(d.x, .02, d.z))), snowColor = ambientUp.rgb * 1.5 + vec3(.08, .1, .13);
    vec3 c = skyColor(d) * fall(-.1, .9, d.y);

    vec2 p = outside(d, outwards, 70.);
    c = mix(c, mix(fog.rgb, horizon, .2) * .75, max(step(p.y, 5.), firs(vec2(p.x * .3, (p.y - 4.) / 11.), 3., .05)));
    p = outside(d, outwards, 50.);
    c = mix(c, fog.rgb * vec3(.3, .36, .45), firs(vec2(p.x * .3, (p.y - 1.) / 8.5), 9., .03));
    c = cottage(c, outside(d, outwards, 38.), snowColor);

    p = outside(d, outwards, 19.);
    float board = abs(fract(p.x * 2.2) - .5), top = 2.1 - .5 * board;
    if (p.y < top && board < .42) c = p.y > top - .16 ? snowColor : vec3(.10, .06, .07) * (.7 + .6 * hash(vec2(floor(p.x * 2.2), 4.)));

    // Drifts one behind the other, each with light on its crest.
    for (int i = 0; i < 3; i++) {
        p = outside(d, outwards, 17. - 5.5 * float(i));
        float below = .5 + .22 * sin(p.x * .7 + float(i) * 2.) + .1 * sin(p.x * 1.7) - p.y;
        c = mix(c, snowColor * mix(vec3(.62, .66, .85), vec3(1.05), exp(-1.3 * max(below, 0.))), smoothstep(0., .04, below));
        if (i == 0) c = snowyFir(c, outside(d, outwards, 14.), snowColor);
    }

    c += .6 * (flakes(outside(d, outwards, 1.2), .7) + flakes(outside(d, outwards, 3.5), .9));

    // Frost creeps in from the corners.
    vec2 corner = .5 - abs(at - .5);
    float feathers = .7 + .5 * noise(vec2(atan(corner.y, corner.x) * 22., at.x + at.y));
    c = mix(c, vec3(.55, .62, .8), .6 * fall(.1, .24, length(corner) / feathers));
    s.color = vec3(0);
    s.glow = c;
}
