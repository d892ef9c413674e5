// Lays a picture over the window. It is larger than its place, and the filter between its pixels smooths the edges.
in vec2 at;
uniform sampler2D sheet;
out vec4 pixel;
void main() { pixel = texture(sheet, at); }
