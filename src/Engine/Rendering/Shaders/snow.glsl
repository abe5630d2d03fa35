// Snow on roofs, trees and sills.
void surface(inout Surface s) {
    s.snow = 1.;
}
