// A lit window from outside: curtains, a room behind them, frost, and the sky on the glass. None of it is modelled.
// With a picture it shows the room that is really there, photographed from behind the curtains (art/windows.sh), and who is in it, else a
// painted one.
// The colour is that of the curtains. Texture coordinates: twice the size in decimetres, and the share of the way across.
#define UNLIT
#define PANE
uniform float _Guest;           // 1 when the one behind the windows is in this room, less in its doors
uniform vec4 _Lens;             // where the room was photographed
uniform vec4 _Span;             // radians that the panorama covers across and upwards
uniform vec4 _Low, _High;       // two corners of the room: everything is taken to stand at its walls, so the view shifts with the viewer

#ifdef TEXTURED
// Whoever is inside, by his share of the pixel.
vec4 guest() {
#ifdef DIRECT
    return vec4(sceneBehind(vec2(0)), 1) * _Guest * step(.001, texture(behind, gl_FragCoord.xy / vec2(textureSize(behind, 0))).a);
#else
    // Read between the pixels, or his outline would have steps. Without a card a loop costs less than an `if` where nobody is.
    vec2 pixel = 1. / vec2(textureSize(behind, 0)), aside = vec2(.2, .4);
    vec4 found = vec4(0);
    int left = _Guest > 0. ? 4 : 0;
    if (left > 0) do {
        found += texture(behind, (gl_FragCoord.xy + aside) * pixel);
        aside = vec2(-aside.y, aside.x);
    } while (--left > 0);
    return found * (.25 * _Guest);
#endif
}
#endif

float board(vec2 p, vec2 size) { return fall(-.02, .02, max(abs(p.x) - size.x, abs(p.y) - size.y)); }

void surface(inout Surface s) {
    vec2 size = floor(at * .5) * .1, share = at - size * 20.;
    vec2 p = (share - .5) * size;                                   // metres from the middle
    vec3 n = s.normal, aside = vec3(-n.z, 0, n.x), middle = place - aside * p.x - vec3(0, p.y, 0), v = normalize(place - eye.xyz);
    vec3 d = vec3(dot(v, aside), v.y, max(-dot(v, n), .05));        // z leads into the room
    float taste = fract(dot(s.color, vec3(7, 11, 5)));

#ifdef TEXTURED
    vec3 toWalls = max((_Low.xyz - place) / v, (_High.xyz - place) / v), seen = place + v * min(toWalls.x, min(toWalls.y, toWalls.z)) - _Lens.xyz;
    // Right above the lens the panorama ends: what it shows before that is drawn out.
    float ahead = -dot(seen, n), beside = dot(seen, aside), least = seen.y / tan(_Span.y * .5);
    ahead = max(ahead, sqrt(max(least * least - beside * beside, 0.)));
    vec4 photo = texture(picture, vec2(atan(beside, ahead), atan(seen.y, length(vec2(ahead, beside)))) / _Span.xy + .5);
    vec3 c = mix(vec3(.5), untoned(min(photo.rgb, .97)), photo.a);      // no alpha while it is still being unpacked
    vec4 inside = guest();
    c = c * (1. - inside.a) + inside.rgb * .6;                          // his skin would be bleached
    c = c * vec3(1.42, .84, .38) + vec3(.07, .03, 0);                   // lamplight, to an eye in the blue dusk
#else
    // The painted room: a box with one lamp.
    const vec3 half_ = vec3(3.2, 2.3, 4.4), lamp = vec3(.4, 1.3, 2.2);
    vec3 far = vec3((sign(d.xy) * half_.xy - p) / (abs(d.xy) + .0001) * sign(d.xy), half_.z / d.z);
    float reach = min(far.z, min(far.x, far.y));
    vec3 hit = vec3(p, 0) + d * reach, toLamp = lamp - hit;
    vec3 wall = mix(vec3(1., .22, .03), vec3(.95, .34, .06), taste);
    if (reach == far.y) wall *= hit.y < 0. ? .35 : .9;
    else {
        wall *= .5 + .5 * sqrt(abs(sin(hit.y * 6.)));                   // logs
        vec2 decor = reach == far.z ? hit.xy - vec2(2. * taste - 1., 0) : vec2(hit.z - 2.1, hit.y);
        const vec3 wood = vec3(.3, .07, .02);
        wall *= mix(vec3(.5, .42, .4), vec3(1), smoothstep(-.86, -.84, hit.y));                                 // darker boards below a rail
        wall = mix(wall, wood, board(decor + vec2(0, 1.6), vec2(1.1, .95)));                                    // a chest of drawers
        vec2 drawer = vec2(abs(decor.x) - .53, fract(decor.y * 2.4) - .5);
        wall *= 1. + .7 * board(drawer, vec2(.46, .38)) * board(decor + vec2(0, 1.6), vec2(1.02, .9));
        wall = mix(wall, vec3(.25, .06, .02), board(decor - vec2(.1, .55), vec2(.62, .45)));                    // a picture
        wall = mix(wall, mix(vec3(.9, .6, .3), s.color, .5), board(decor - vec2(.1, .55), vec2(.52, .35)));
        wall = mix(wall, vec3(.12, .2, .2), fall(0., .04, decor.y - .4 + .25 * abs(sin(decor.x * 5. + 1.))) * board(decor - vec2(.1, .55), vec2(.52, .35)));
        vec2 cupboard = decor - vec2(1.72, -.5);
        wall = mix(wall, wood * 1.3, board(cupboard, vec2(.5, 1.6)));                                           // a cupboard, and plates on a shelf
        wall *= 1. + .6 * board(vec2(abs(cupboard.x) - .24, abs(cupboard.y) - .76), vec2(.17, .66));
        vec2 plate = decor + vec2(1.35, -.42);
        wall = mix(wall, wood, board(plate + vec2(0, .22), vec2(.62, .04)));
        plate.x = (fract(plate.x * 2.5 + .5) - .5) * .4;
        wall = mix(wall, mix(vec3(.95, .75, .5), s.color, fall(.08, .1, length(plate))), fall(.16, .18, length(plate)) * board(decor + vec2(1.35, -.42), vec2(.6, .3)));
    }
    vec3 c = wall * 4.6 / (1. + dot(toLamp, toLamp));
    float beside = length(cross(lamp - vec3(p, 0), d));
    c += vec3(2., 1.1, .35) * fall(.2, .34, beside) + vec3(.6, .2, .03) * exp(-2.5 * beside);
#endif

    // Curtains, tied back at the sides.
    vec2 q = p + d.xy / d.z * .12, e = q / size + .5;
    float gap = .16 + .5 * fall(.36, 1., e.y) - .1 * fall(0., .36, e.y), across = (abs(q.x) / size.x * 2. - gap) / (1. - gap);
    float fold = .5 + .5 * sin(across * 19. + taste * 6. + sin(e.y * 5.));
    vec3 cloth = s.color * vec3(1.5, 1., .7) * (.35 + .75 * fold) * (.5 + .6 * e.y) + vec3(.1, .04, .01);
    float isCloth = smoothstep(0., .05, across);

#ifdef TEXTURED
    cloth *= 1. - .5 * inside.a;                                        // his shadow
#endif
    c = mix(c, cloth, isCloth);

    // Frost grows from the corners of the four lights.
    vec2 light = vec2(abs(p.x), p.y - .18 * size.y);
    vec2 corner = min(vec2(light.x, abs(light.y)), vec2(size.x * .5 - light.x, light.y > 0. ? .32 * size.y - light.y : light.y + .68 * size.y));
    float feathers = .55 + .8 * noise(vec2(atan(corner.y, corner.x) * 14., length(p) * 3.));
    c = mix(c, c * .35 + vec3(.42, .45, .6), .85 * fall(.08, .3, length(corner) / (feathers * min(.6 * size.x, 1.))));

    vec3 r = reflect(v, n);
    vec3 sky = mix(ambientUp.rgb * .7, skyColor(r), smoothstep(-.15, .1, r.y));
    s.color = vec3(0);
    s.glow = mix(c * vec3(2.5, 2.2, 1.9) * snow.w, sky, .03 + .9 * pow(max(1. - d.z, 0.), 4.));
}
