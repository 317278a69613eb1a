// Every shape passes here unless its shader has a .vert of its own.
uniform mat4 toClip;
uniform mat4 toObject;
uniform vec4 pictureArea;
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 place;  // on the picture
out vec3 spot;   // in the object's own units
out vec4 tint;

void main() {
    place = uv * pictureArea.xy + pictureArea.zw;
    spot = (toObject * vec4(at, 1.0)).xyz;
    tint = color;
    gl_Position = toClip * vec4(at, 1.0);
}
