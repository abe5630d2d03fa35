// Deep snow on the ground, pressed down where somebody walked.
void surface(inout Surface s) {
    s.snow = 1.;
    tread(s);
}
