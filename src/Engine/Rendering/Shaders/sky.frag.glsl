// The sky with its clouds. FOREST is the part with the trees that close the horizon, PLAIN the snow below them.
in vec3 towards, sky;
in float cloudiness;
uniform sampler2D picture;                  // see CloudGrain.cs
out vec4 result;

vec3 clouded() {
    vec2 q = towards.xz / (towards.y + .18) * .11;                      // in shares of the picture
    vec3 bank = texture(picture, q * vec2(.5, .4) + eye.w * vec2(.0005, .0002)).xyz;
    q += (bank.xy - .5) * vec2(.066, .033);                             // the wind combs its edge into wisps
    float thick = bank.z * 1.733 + texture(picture, q).w * 1.6 - 1.667;
    return mix(sky, clouds.rgb * (1. - .25 * smoothstep(0., 1., thick - .333)), smoothstep(0., 1., thick) * cloudiness);
}

#ifdef FOREST
in vec3 far, near, forest;

// A row of firs, as seen from afar.
float firs(vec2 q, float seed, float soft) {            // q.x counts trees, q.y is 1 at the top of the tallest
    float inside = -1.;
    for (int k = 0; k < 2; k++) {
        float x = q.x + float(k) * .5, i = floor(x), t = q.y / (.5 + .5 * hash(vec2(i, seed + float(k) * 3.)));
        float g = abs(fract(x) - .5 + (hash(vec2(i, seed + 5.)) - .5) * .3);
        float w = t < 0. ? .6 : .42 * (1. - t) * (1. - .45 * fract(t * 4.));      // four tiers of branches
        if (t < 1.) inside = max(inside, w - g);
    }
    return smoothstep(-soft, soft, inside);
}

vec3 forested(vec3 c) {                                 // three rows, the far one paler, the near one low and dark
    float a = forest.x, y = towards.y, soft = fwidth(y) * 12.;
    c = mix(c, far, firs(vec2(a * 70., (y - forest.y) * 38.), 3., soft * 2.) * .8);
    c = mix(c, near, firs(vec2(a * 38., (y - forest.z) * 21.), 9., soft) * .9);
    return mix(c, near * .72, firs(vec2(a * 31. + 4., (y - forest.z * .4 + .012) * 23.), 5., soft) * .8);
}
#endif

// Snow that goes on where the land ends, the farther the higher one flies. Its haze hides the feet of the forest, or that would end in a hard line.
vec3 plain(vec3 d) {
    float far = min(max(eye.y, 0.) / max(-d.y, 1e-3), max(150., 60. * eye.y));
    vec2 p = (eye.xz + d.xz * far) * vec2(.005, .0032);
    vec3 light = ambientUp.rgb + sunColor.rgb * clamp((sunTowards.y + snow.x) / (1. + snow.x), 0., 1.);
    light += fillColor.rgb * clamp((fillTowards.y + fillColor.w) / (1. + fillColor.w), 0., 1.);
    light = onSnow(light, vec3(0, 1, 0), .4 + texture(picture, p).z * .5 + texture(picture, p * 2.7).z * .3);
    return fogged(light * vec3(.92, .98, 1.1), fogBefore(-d, far), far);
}

void main() {
#if defined(PLAIN)
    vec3 c = plain(normalize(towards));
#elif defined(FOREST)
    vec3 c = mix(forested(clouded()), plain(towards), smoothstep(-.036, .016, -towards.y));
#else
    vec3 c = clouded();
#endif
    result = shown(c);
}
