// A net over the whole window, whatever the camera.
layout(location = 0) in vec3 vertexPosition;
uniform vec2 wind;                  // how far a gust moves a leaf, across the picture
uniform vec2 ground;                // what the middle of the window looks at: gusts belong to the land
uniform float time;
out vec2 at, gust;

void main() {
    at = vertexPosition.xy * .5 + .5;
    vec2 place = ground + vertexPosition.xy * 20;
    gust = wind * (sin(time * 1.3 + dot(place, vec2(.21, .17))) + .5 * sin(time * 2.9 + place.x * .7 + place.y * .9));
    gl_Position = vec4(vertexPosition.xy, 0, 1);
}
