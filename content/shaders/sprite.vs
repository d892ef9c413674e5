// Pieces of the interface, in pixels of the window.
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 sprite;
layout(location = 3) in vec4 colour;
uniform vec2 window;
out vec4 tint;                      // first: with the place before it, Mesa's quick way loses the colour
out vec2 at;
void main() {
    tint = colour;
    at = sprite;
    gl_Position = vec4(place / window * 2 - 1, 0, 1);
}
