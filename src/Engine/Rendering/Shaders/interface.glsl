void surface(inout vec4 c) {
    c *= texture(picture, at);
}
