// Like shape.vert, but `spot` is a place in the world.
uniform mat4 toClip;
uniform vec4 pictureArea;
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 place;
out vec3 spot;
out vec4 tint;

void main() {
    place = uv * pictureArea.xy + pictureArea.zw;
    spot = at;
    tint = color;
    gl_Position = toClip * vec4(at, 1.0);
}
