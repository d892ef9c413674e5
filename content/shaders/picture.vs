// Rectangles of the window, whatever the camera.
layout(location = 0) in vec2 place;
uniform vec2 lens, oldLens;         // half the view's width and height at distance 1, now and when the picture was painted
uniform vec2 wind;                  // how far a gust moves a leaf, across the picture
uniform vec2 ground;                // what the middle of the window looks at: gusts belong to the land
uniform float time;
out vec2 ray, from, gust;

void main() {
    ray = place * lens;
    from = ray / oldLens * .5 + .5;
#ifdef WIND
    vec2 land = ground + place * 20;
    gust = wind * (sin(time * 1.3 + dot(land, vec2(.21, .17))) + .5 * sin(time * 2.9 + land.x * .7 + land.y * .9));
#endif
    gl_Position = vec4(place, 0, 1);
}
