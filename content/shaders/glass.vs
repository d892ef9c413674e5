// Rectangles of the window, whatever the camera.
layout(location = 0) in vec2 place;
out vec2 at;
void main() {
    at = place * .5 + .5;
    gl_Position = vec4(place, 0, 1);
}
