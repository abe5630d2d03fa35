// The picture of something that is still missing: in its own colours, but darker.
void surface(inout vec4 c) {
    c *= texture(picture, at);
    c.rgb *= .82;
}
