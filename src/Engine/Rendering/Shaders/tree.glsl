// Needles and bark.
void surface(inout Surface s) {
    s.color *= grain(treeMap, at);
}
