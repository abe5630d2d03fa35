// The picture of something that is still missing: pale, but plain to recognise.
void surface(inout vec4 c) {
    c *= texture(picture, at);
    c.rgb = mix(vec3(dot(c.rgb, vec3(.3, .59, .11))), c.rgb, .6) * .78;
}
