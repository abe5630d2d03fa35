// What a model is made of, seen from close up. Each corner has a code (art/kit/grain.py): the kind, and the way its fibres run.
// The pattern is fixed to the model as it stands at rest, so it goes with a door or a sleeve.
#ifdef GRAIN
const int WOOD = 1, RINGS = 2, PAINT = 3, WEAVE = 4, FUR = 6, NEEDLES = 9, HIDE = 10, PILE = 11, BIRCH = 12;
const vec4 GRAINS[14] = vec4[](              // pictures in a metre across and along, channel, strength
    vec4(0, 0, 0, 0),                       // plain
    vec4(1.3, .36, 0, .85),                 // wood
    vec4(2.4, .5, 0, 1.1),                  // rings
    vec4(1.5, .4, 0, .42),                  // painted wood
    vec4(2.3, 2.3, 1, .7),                  // weave
    vec4(2.3, 2.3, 2, .95),                 // knit
    vec4(2.6, .55, 3, 1.3),                 // fur
    vec4(.9, .9, 3, .5),                    // plaster
    vec4(1.6, 1.6, 3, .85),                 // iron
    vec4(1.8, 1.8, 0, 1.8),                 // needles: this and the last two are in the picture for trees
    vec4(7., 2.4, 3, .55),                  // hide: the short hair of an animal
    vec4(2.5, 2.5, 2, 1.25),                // pile of a carpet
    vec4(1, 1, 1, 1.7),                     // birch
    vec4(1.6, .8, 2, 1.3));                 // rough bark

#ifdef VERTEX
layout(location = 9) in uvec2 zAndGrain;
out vec3 grainPlace, grainFacing;           // z runs along the fibres
// From its row above: pixels would take long to look it up.
flat out int grainKind;                     // cloth: less than 0
flat out vec4 grainMix;                     // strength of each channel
flat out vec4 grainLook;                    // pictures in a metre across and along, the mean of what the channels give, whether it is wood

void passGrain(vec3 point, vec3 normal, vec2 uv) {
    uint grainCode = zAndGrain.y;
    vec2 angles = vec2((grainCode >> 6) & 63u, grainCode & 63u) * (3.14159 / 64.), c = cos(angles), s = sin(angles);
    mat3 axes = mat3(vec3(s.x, 0, c.x), vec3(-c.y * c.x, -s.y, c.y * s.x), vec3(-s.y * c.x, c.y, s.y * s.x));
    grainPlace = point * axes;
    grainFacing = normal * axes;
    grainKind = int(grainCode >> 12);
    vec4 row = GRAINS[grainKind];
    grainMix = row.w * vec4(equal(vec4(row.z), vec4(0, 1, 2, 3)));
    if (grainKind == PILE) grainMix.a = .7 * row.w;             // trodden and brushed: knots lie this way and that
    grainLook = vec4(row.xy, .502 * dot(grainMix, vec4(1)), row.z == 0. ? 1 : 0);
    if (grainKind == WOOD || grainKind == PAINT) {      // every board and log is cut from another place, some upside down, and grew at its own pace: Timber.cs
        float growth = .8 + .5 * fract(uv.x * 16.);
        grainPlace = grainPlace * growth * vec3(1, 1, uv.y < .5 ? 1 : -1) + vec3(uv.xx, uv.y * 6.);
    }
    if (grainKind == NEEDLES && c.y > 0.) grainPlace.z = -grainPlace.z;     // sprigs hang down
    if (grainKind >= WEAVE && grainKind <= FUR || grainKind == HIDE || grainKind == PILE) grainKind = -grainKind;
}
#else
in vec3 grainPlace, grainFacing;
flat in int grainKind;
flat in vec4 grainMix, grainLook;
uniform sampler2D grainMap;                 // wood, weave, knit, mottle

bool isCloth() { return grainKind < 0; }

// The picture is laid on from the side that the surface faces most. For a pixel or two where that changes it is plain.
vec2 flattened() {
    vec3 side = abs(grainFacing);
    return side.z > max(side.x, side.y) ? grainPlace.xy : side.x > side.y ? grainPlace.yz : grainPlace.xz;
}

float grainAt(sampler2D map, vec2 at) { return dot(texture(map, at * grainLook.xy, -.5), grainMix) - grainLook.z; }

vec3 grain(vec2 fromPith) {
    float light = grainAt(grainMap, grainKind == RINGS ? vec2(length(fromPith), fromPith.x) : flattened());
    return 1. + light + light * grainLook.w * vec3(-.15, .05, .15);         // the dark lines of wood are redder
}

// Of a tree. The bark of a birch is wound round it, by its texture coordinates.
float grain(sampler2D map, vec2 wound) { return 1. + grainAt(map, grainKind == BIRCH ? wound : flattened()); }

// Of something that has only one: how high its crumbs are, and how much they lean to one side, as if light came from there.
float grain(sampler2D map, float each) {    // pictures in a metre
    vec2 at = flattened() * each;
    at += .3 * sin(at.yx * 1.9);                        // or a roof would show the same lumps in rows
    return dot(texture(map, at).rgb - .502, vec3(.3, .22, 1));
}
#endif
#else
void passGrain(vec3 point, vec3 normal, vec2 uv) { }
vec3 grain(vec2 fromPith) { return vec3(1); }
float grain(sampler2D map, float each) { return 0.; }
#endif
