// Sky, clouds, and the forest that closes the horizon.
in vec2 uv;
out vec4 result;

vec3 forest(vec3 c, vec3 d) {                           // three rows, the far one paler, the near one low and dark
    float a = atan(d.x, d.z), soft = fwidth(d.y) * 12.;
    vec3 horizon = skyColor(normalize(vec3(d.x, .02, d.z)));
    float far = .052 + .016 * sin(a * 3. + 1.) + .01 * sin(a * 7.), near = .026 + .01 * sin(a * 4. + 4.);
    c = mix(c, mix(fog.rgb, horizon, .45), firs(vec2(a * 70., (d.y - far) * 38.), 3., soft * 2.) * .8);
    vec3 wood = mix(fog.rgb * .8, horizon, .18);
    c = mix(c, wood, firs(vec2(a * 38., (d.y - near) * 21.), 9., soft) * .9);
    return mix(c, wood * .72, firs(vec2(a * 31. + 4., (d.y - near * .4 + .012) * 23.), 5., soft) * .8);
}

// Snow that goes on where the land ends, the farther the higher one flies. Its haze hides the feet of the forest, or that would end in a hard line.
vec3 plain(vec3 c, vec3 d) {
    float far = min(max(eye.y, 0.) / max(-d.y, 1e-3), max(150., 60. * eye.y));
    vec2 p = (eye.xz + d.xz * far) * vec2(.1, .16);
    vec3 light = ambientUp.rgb + sunColor.rgb * clamp((sunTowards.y + snow.x) / (1. + snow.x), 0., 1.);
    light += fillColor.rgb * clamp((fillTowards.y + fillColor.w) / (1. + fillColor.w), 0., 1.);
    light = onSnow(light, vec3(0, 1, 0), .4 + noise(p) * .5 + noise(p * 2.7) * .3);
    return mix(c, fogged(light * vec3(.92, .98, 1.1), fogBefore(-d, far), far), smoothstep(-.036, .016, -d.y));
}

void main() {
    vec4 w = fromClip * vec4(uv * 2. - 1., 1., 1.);
    vec3 d = normalize(w.xyz / w.w - eye.xyz), c = skyColor(d);
    c = mix(c, skyMiddle.rgb, .35 * smoothstep(.55, 1., d.y));       // or one would look up into a dark hole
    if (d.y > 0.) {
        vec2 q = d.xz / (d.y + .18) * vec2(1.1, 2.2);
        vec3 bank = slopedNoise(q + eye.w * .01);
        q += bank.xy * .22;                                     // the wind combs its edge into wisps
        float n = bank.z * .52 + noise(q * 2.3 + 7.) * .26 + noise(q * 5.1) * .14 + noise(q * vec2(9., 14.)) * .08;
        c = mix(c, clouds.rgb * (1. - .25 * smoothstep(.6, .9, n)), smoothstep(.5, .8, n) * smoothstep(.02, .2, d.y) * mix(1., .6, smoothstep(.45, .9, d.y)) * clouds.w);
    }
    if (d.y < .16) c = forest(c, d);
    if (d.y < .036) c = plain(c, d);
    result = shown(c);
}
