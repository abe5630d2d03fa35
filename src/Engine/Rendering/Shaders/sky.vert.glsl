// The sky is a ball of upright pieces, infinitely far away. What changes slowly from place to place is found at their corners.
uniform vec4 size;                          // number of pieces; the lowest ring to draw
out vec3 towards, sky;
out float cloudiness;
#ifdef FOREST
out vec3 far, near;                         // colours of its rows
out vec3 forest;                            // angle round the eye; heights at which the far and the near row stand
#endif
invariant gl_Position;                      // or there were gaps between the parts

// Sines of their heights. One lies where the colour of the sky turns.
const float rings[17] = float[](-1., -.016, 0., .036, .072, .108, .137, .168, .2, .36, .51, .65, .77, .87, .94, .985, 1.);

void main() {
    float a = (float(gl_InstanceID + (gl_VertexID & 1)) / size.x * 2. - 1.) * 3.14159265, y = rings[int(size.y) + gl_VertexID / 2];
    vec3 ahead = vec3(sin(a), .02, cos(a));
    towards = vec3(ahead.xz * sqrt(1. - y * y), y).xzy;
    gl_Position = (clip * vec4(towards, 0.)).xyww;

    sky = mix(skyColor(towards), skyMiddle.rgb, .35 * smoothstep(.55, 1., y));      // or one would look up into a dark hole
    cloudiness = clouds.w * smoothstep(.02, .2, y) * mix(1., .6, smoothstep(.45, .9, y));
#ifdef FOREST
    vec3 horizon = skyColor(normalize(ahead));
    far = mix(fog.rgb, horizon, .45);
    near = mix(fog.rgb * .8, horizon, .18);
    forest = vec3(a, .052 + .016 * sin(a * 3. + 1.) + .01 * sin(a * 7.), .026 + .01 * sin(a * 4. + 4.));
#endif
}
