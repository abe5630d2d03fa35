// Red: how dark. Green: the height, times that, so that it stays right when pixels are blended. Blue and alpha: the same for what keeps only the sun off.
in vec2 at;
flat in vec4 shape;
flat in float height;
out vec4 result;
void main() {
    float corner = min(shape.x, shape.y) * .8, outside = length(max(abs(at) - shape.xy + corner, 0.)) - corner;
    float near = clamp(1. - outside / shape.z, 0., 1.), dark = shape.w * near * near * (2. - near);
    if (dark < .004) discard;
    result = vec4(dark, dark * height, dark * height, dark);
    gl_FragDepth = .4 + .08 * height + .16 * (1. - dark);      // the darker wins, but a hat does not hide the patch of the boots
}
