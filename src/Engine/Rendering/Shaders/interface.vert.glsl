layout(location = 0) in vec3 point;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 at;
out vec4 tint;
uniform mat4 view;
void main() {
    at = uv;
    tint = color;
    gl_Position = view * vec4(point, 1.);
}
