// Lays a picture over the window. A larger one is reduced, and the filter between its pixels smooths the edges.
in vec2 at;
uniform sampler2D sheet;
out vec4 pixel;
#ifdef CLEAR
void main() { pixel = vec4(0); }
#else
void main() { pixel = texture(sheet, at); }
#endif
