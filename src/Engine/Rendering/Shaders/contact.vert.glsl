// The patches under things, seen from above: see ContactShadows.cs.
uniform vec4 size;                          // the middle of the map at the height of the eye; 1 / its width
uniform vec4 thing[200];                    // two for each: foot and angle; half length and width, rim, darkness
out vec2 at;                                // metres from its middle
flat out vec4 shape;
flat out float height;                      // above the eye
void main() {
    vec4 foot = thing[2 * gl_InstanceID];
    shape = thing[2 * gl_InstanceID + 1];
    height = foot.y - size.y;
    at = (vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2. - 1.) * (shape.xy + shape.z);
    float c = cos(foot.w), s = sin(foot.w);
    gl_Position = vec4((foot.xz + mat2(c, s, -s, c) * at - size.xz) * size.w * 2., 0., 1.);
}
