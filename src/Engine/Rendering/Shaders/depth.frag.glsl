// Into a shadow map. A faint shadow leaves out every second texel, and the soft edge makes an even half shade of that.
void main() {
#ifdef CUT_OUT
    if ((int(gl_FragCoord.x + gl_FragCoord.y) & 1) == 0) discard;
#endif
}
