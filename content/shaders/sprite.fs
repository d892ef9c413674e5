// No more than this: Mesa's renderer without a graphics card has a quick way for it, and for hardly anything else.
in vec4 tint;
in vec2 at;
uniform sampler2D atlas;
out vec4 pixel;
void main() { pixel = texture(atlas, at) * tint; }
