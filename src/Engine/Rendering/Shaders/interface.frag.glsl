in vec2 at;
in vec4 tint;
out vec4 result;
uniform sampler2D picture;
#include surface
void main() {
    vec4 c = tint;
    surface(c);
    result = c;
#ifdef IN_WORLD
    result = vec4(shown(linear(c.rgb)).rgb, c.a);
#endif
}
