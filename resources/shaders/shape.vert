// Every shape passes here unless its shader has a .vert of its own.
uniform mat4 toClip;
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 place;
out vec4 tint;

void main() {
    place = uv;
    tint = color;
    gl_Position = toClip * vec4(at, 1.0);
}
