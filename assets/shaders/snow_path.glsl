// Snow on the yard's paths: trodden between two banks. Vertex red is its thickness in metres, green the distance from the
// path's line in widths of a path, blue how much it was trodden. Where the mask says so it sinks to the paving.
uniform sampler2D _ClearMask, _IceMask;     // red: 1 full snow; 1 ice
uniform vec4 _MaskArea;                     // x and z of the masks' corner, 1 / size
#include ground_light

float soft(sampler2D mask, vec2 at) { return textureLod(mask, (at - _MaskArea.xy) * _MaskArea.zw, 0.).r; }

// The blocks are square, what the shovel leaves and what freezes is not: its edges waver by so many metres.
vec2 wavered(vec2 at) { return at + sin(at.yx * vec2(1.9, 2.3)) * .2 + sin(at.yx * vec2(5.3, 6.1)) * .07; }

// The banks stay as they are, so the sides of a cleared path run smoothly whichever way it crosses the mask's pixels.
float within(vec2 wavered, float aside) { return fall(.9, 1.12, aside + .07 + .07 * sin(2.6 * (wavered.x + wavered.y))); }

#ifdef VERTEX
float gone(vec2 at, float aside) { return max(1. - soft(_ClearMask, at), .8 * soft(_IceMask, at)) * within(at, aside); }

void move(inout vec3 p, inout vec3 facing, vec4 tint) {
    const float stays = .06, reach = .12;       // share of the thickness; m
    vec2 at = wavered(p.xz);
    float aside = tint.g * 2., here = gone(at, aside);
    vec2 sink = (vec2(gone(at + vec2(reach, 0), aside), gone(at + vec2(0, reach), aside)) - here) / reach;
    p.y -= tint.r * (1. - stays) * here;
    facing = normalize(facing + vec3(sink.x, 0, sink.y) * tint.r);
    findGroundLight(p);
}
#else
// A shallow trough between its banks. Bright snow hides a tint, so the low sun also reaches less of it.
void trample(inout Surface s, float aside, float patches, float ragged, float amount) {
    float lane = fall(.74, 1.02, aside + (patches - .5) * .2 + ragged * .4) * amount, foot = lane * smoothstep(.45, .85, aside);
    s.color *= mix(vec3(1), vec3(.51, .65, .92) * (.88 + .24 * patches), lane) * (1. - .3 * foot);
    s.normal = normalize(s.normal - vec3(sunTowards.x, 0, sunTowards.z) * .2 * lane);
}

// Rounded bricks in rows, with snow in the joints and what the shovel left on them.
void pave(inout Surface s, float aside, float patches, float ragged, float crumbs, float amount) {
    vec2 p = place.xz / vec2(.45, .3);
    p.x += .5 * floor(p.y) + .3 * hash(vec2(floor(p.y), 1));
    vec2 brick = floor(p), q = (fract(p) - .5) * vec2(.56, .37), corner = max(abs(q) - vec2(.19, .095), 0.);
    float edge = length(corner), far = smoothstep(.01, .09, fwidth(place.x) + fwidth(place.z)), kind = hash(brick);
    vec3 stone = mix(mix(vec3(.50, .20, .11), vec3(.60, .36, .19), kind), vec3(.33, .25, .24), step(.78, hash(brick + 9.)));
    float left = smoothstep(.8, .9, patches * .7 + ragged * .75 + .15 + smoothstep(.7, 1., aside) * .5);
    left = max(left, smoothstep(.84, 1., crumbs));
    float bare = mix(fall(.062, .074, edge + left * .08), .74 * (1. - left), far) * amount;
    s.color = mix(s.color * mix(1., .82, amount), stone * (.9 + .3 * crumbs - 3. * edge * (1. - far)), bare);
    s.normal = normalize(s.normal + vec3(corner * sign(q), 0).xzy * 5. * bare * (1. - far));
    s.snow = 1. - amount * (1. - left);
}

// Poured water: dark where it is deep, with frost in streaks, and the sky in it.
void glaze(inout Surface s, float patches, float amount) {
    vec3 towards = normalize(place - eye.xyz);
    float frost = fall(0., .035, abs(noise(place.xz * 1.1 + 5.) - .5)) * .35 + patches * .25;
    s.color = mix(s.color, mix(vec3(.16, .46, .62), vec3(.75, .9, .97), frost), amount);
    s.glow += amount * skyColor(reflect(towards, normalize(vec3(patches * .1, 1, 0)))) * (.06 + .7 * pow(max(1. + towards.y, 0.), 4.));
    s.snow *= 1. - amount;
}

// Where the shovel stopped: a bright lip, a face of layers as the snow fell, and lumps that broke off at its foot.
void cut(inout Surface s, vec2 at, float covered, float aside, float ragged, float crumbs) {
    const float reach = .1;     // m
    float open = (1. - covered) * within(at, aside);
    vec2 rise = 2. * (vec2(soft(_ClearMask, at + vec2(reach, 0)), soft(_ClearMask, at + vec2(0, reach))) - covered);
    float level = open + ragged * .3, layer = fract(level * 3.4 + ragged * 1.6 + .25 * crumbs);
    float face = smoothstep(.2, .24, level) * fall(.74, .8, level), lip = smoothstep(.04, .16, open) * fall(.2, .24, level);
    vec3 old = mix(vec3(.84, .9, 1), vec3(.34, .45, .78), level);
    s.color = mix(s.color, thing[0].rgb * old * (1.08 - .26 * layer * layer) * (.85 + .3 * crumbs), face);
    s.color = mix(s.color, thing[0].rgb * 1.25, lip);
    s.normal = normalize(s.normal - vec3(rise.x, 0, rise.y) * face);
    float foot = smoothstep(.72, .8, level) * fall(.86, 1.02, open), lump = smoothstep(.5, .62, crumbs) * foot;
    s.color = mix(s.color * (1. - .55 * foot), thing[0].rgb * (.35 + .6 * crumbs), lump);
}

void wear(inout Surface s, float aside) {
    float crumbs = noise(place.xz * 19.), patches = noise(place.xz * 1.7), ragged = (noise(place.xz * 4.) - .5) * .4, inside = fall(.9, 1., aside + ragged * .1);
    vec2 at = wavered(place.xz);
    float covered = soft(_ClearMask, at), cleared = smoothstep(.6, .75, 1. - covered + ragged * .5);
    float ice = smoothstep(.35, .65, soft(_IceMask, at) + ragged * .3) * inside;
    if (cleared < 1.) trample(s, aside, patches, ragged, tint.b * (1. - cleared) * (1. - ice));
    if (cleared * inside > 0.) pave(s, aside, patches, ragged, crumbs, cleared * inside);
    if (covered < 1.) cut(s, at, covered, aside, ragged, crumbs);
    if (ice > 0.) glaze(s, patches, ice);
}

void surface(inout Surface s) {
    float aside = tint.g * 2.;
    s.color = thing[0].rgb * groundLight;
    s.snow = 1.;
    if (aside < 1.15) wear(s, aside);
    if (s.snow > .5) tread(s);
}
#endif
