in vec2 corner;
in float seen;
out vec4 result;
void main() {
    vec3 light = dot(ambientUp.rgb + sunColor.rgb * .5, vec3(.6)) * vec3(1.45, 1.5, 1.7);
    result = vec4(shown(light).rgb, seen * fall(.1, 1., dot(corner, corner)));
}
