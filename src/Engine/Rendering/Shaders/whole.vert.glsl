// One triangle over the whole picture.
out vec2 uv;
void main() {
    uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.;
#ifdef AT_THE_BACK
    gl_Position = vec4(uv * 2. - 1., 1., 1.);
#else
    gl_Position = vec4(uv * 2. - 1., 0., 1.);
#endif
}
