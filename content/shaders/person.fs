in vec3 colour;
in vec4 keptPlace;
out vec4 pixel;

void main() {
    if (isHidden(keptPlace)) discard;
    pixel = vec4(colour, 1);
}
