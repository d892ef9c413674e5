// Puts a picture of the still world back, colours and depth, so that living things can stand behind it.
// If the camera has moved since, the picture is bent to fit: from this far up that is off by a pixel at most.
in vec2 at, gust;
uniform sampler2D colours, depths, sways;
uniform vec3 shift;                         // how far the camera has moved, along its own axes
uniform vec2 lens, oldLens;                 // half the view's width and height at distance 1, now and then
uniform vec3 sunTint;
out vec4 pixel;

const float near = 1. / 10, far = 1. / 300; // one over the clip distances, see Eye

float distanceAt(vec2 place) { return 1 / mix(near, far, texture(depths, place).r); }

void main() {
#ifdef MOVED
    vec3 ray = vec3((at * 2 - 1) * lens, -1);
    vec2 from = (at * 2 - 1) * lens / oldLens * .5 + .5;
    float away = distanceAt(from) + shift.z;
    for (int i = 0; i < 2; i++) {
        vec3 old = ray * away + shift;
        from = old.xy / -old.z / oldLens * .5 + .5;
        away = distanceAt(from) + shift.z;
    }
    gl_FragDepth = (near - 1 / away) / (near - far);
#else
    vec2 from = (at * 2 - 1) * lens / oldLens * .5 + .5;
    gl_FragDepth = texture(depths, from).r;
#endif
    // A leaf comes here, or goes from here and leaves its neighbour's place to be seen.
    from += gust * max(texture(sways, from).r, texture(sways, from + gust).r);
    pixel = texture(colours, from);
    float shade = pixel.a * pixel.a;
    pixel.rgb *= sqrt(shade + (1 - shade) * sunTint);
}
