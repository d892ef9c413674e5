// Rectangles of the window, whatever the camera.
layout(location = 0) in vec2 place;
#ifdef PIECE
layout(location = 1) in vec2 source;
#endif
uniform vec2 lens, oldLens;         // half the view's width and height at distance 1, now and when the picture was painted
uniform vec4 ground;                // the level ground as the camera sees it: its normal, and how far below it lies
uniform vec2 wind;                  // how far a gust moves a leaf, across the picture
uniform vec2 middle;                // gusts belong to the land, not to the window
uniform float time;
out vec2 ray, from, gust;
out float toFloor;                  // one over the distance

void main() {
    ray = place * lens;
#ifdef PIECE
    from = source;
#else
    from = ray / oldLens * .5 + .5;
#endif
    toFloor = -dot(ground.xyz, vec3(ray, -1)) / ground.w;
#ifdef WIND
    vec2 land = middle + place * 20;
    gust = wind * (sin(time * 1.3 + dot(land, vec2(.21, .17))) + .5 * sin(time * 2.9 + land.x * .7 + land.y * .9));
#endif
    gl_Position = vec4(place, 0, 1);
}
