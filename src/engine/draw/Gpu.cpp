#include "engine/draw/Gpu.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <fstream>
#include <glm/gtc/type_ptr.hpp>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/scene/Assets.h"

namespace engine {
namespace {

unsigned Compile(unsigned kind, const std::string& file) {
    std::ifstream in(TheAssets().File("shaders/" + file.substr(0, file.rfind('.')), file.substr(file.rfind('.'))));
    std::stringstream text;
    text << "#version 300 es\nprecision highp float;\n#line 1\n" << in.rdbuf();
    const std::string source = text.str();
    const char* start = source.c_str();
    const unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    int good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char why[1024] = "";
        glGetShaderInfoLog(shader, sizeof why, nullptr, why);
        LogError("shader " + file + ": " + why);
    }
    return shader;
}

void Scissor(Vec2 from, Vec2 to) {
    const glm::ivec2 low = glm::round(from), high = glm::round(to);
    glEnable(GL_SCISSOR_TEST);
    glScissor(low.x, low.y, std::max(0, high.x - low.x), std::max(0, high.y - low.y));
}

}  // namespace

struct Gpu::Parts {
    TexturePlaces places;
    unsigned shape = 0, vertices = 0, points = 0, indices = 0;
    int toClip = 0;

    Parts() {
        glGenVertexArrays(1, &vertices);
        glGenBuffers(1, &points);
        glGenBuffers(1, &indices);
        glBindVertexArray(vertices);
        glBindBuffer(GL_ARRAY_BUFFER, points);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
        using P = DrawList::Point;
        const auto part = [](unsigned index, int count, unsigned type, bool normal, std::size_t offset) {
            glEnableVertexAttribArray(index);
            glVertexAttribPointer(index, count, type, normal, sizeof(P), reinterpret_cast<const void*>(offset));
        };
        part(0, 3, GL_FLOAT, false, offsetof(P, at));
        part(1, 2, GL_FLOAT, false, offsetof(P, uv));
        part(2, 4, GL_UNSIGNED_BYTE, true, offsetof(P, color));

        shape = glCreateProgram();
        const unsigned vert = Compile(GL_VERTEX_SHADER, "shape.vert"), frag = Compile(GL_FRAGMENT_SHADER, "shape.frag");
        glAttachShader(shape, vert);
        glAttachShader(shape, frag);
        glLinkProgram(shape);
        glDeleteShader(vert);
        glDeleteShader(frag);
        toClip = glGetUniformLocation(shape, "toClip");
    }
    void Drop() {
        places.Clear();
        glDeleteProgram(shape);
        glDeleteBuffers(1, &points);
        glDeleteBuffers(1, &indices);
        glDeleteVertexArrays(1, &vertices);
    }
};

Gpu& TheGpu() {
    static PerRun<Gpu> gpu;
    return *gpu;
}
Gpu::Gpu() = default;
Gpu::~Gpu() = default;  // a context that nobody stopped took all with it

void Gpu::AskForContext() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);  // masks
}

void Gpu::Start() {
    if (ready_) Stop();
    parts_ = std::make_unique<Parts>();
    ready_ = true;
    TheDrawing();  // hangs itself into the frame
    Log("drawing with " + std::string(reinterpret_cast<const char*>(glGetString(GL_RENDERER))));
}
void Gpu::Stop() {
    if (!ready_) return;
    parts_->Drop();
    parts_.reset();
    ready_ = false;
}

TexturePlaces& Gpu::Places() { return parts_->places; }

void Gpu::Aim(const Texture* target) {
    glBindFramebuffer(GL_FRAMEBUFFER, target ? parts_->places.WholeOf(*target).framebuffer : 0);
}
void Gpu::Fill(Color color, const Rect* area) {
    if (area) Scissor({area->x, area->y}, {area->Right(), area->Top()});
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

void Gpu::Draw(const DrawList& list, const Mat4& toClip, const Rect& area) {
    if (list.Calls().empty()) return;
    const auto& points = list.Points();
    const auto& indices = list.Indices();
    glBindVertexArray(parts_->vertices);
    glBindBuffer(GL_ARRAY_BUFFER, parts_->points);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(points.size() * sizeof points[0]), points.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof indices[0]), indices.data(),
                 GL_STREAM_DRAW);
    glViewport(static_cast<int>(area.x), static_cast<int>(area.y), static_cast<int>(area.width),
               static_cast<int>(area.height));
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glUseProgram(parts_->shape);
    glUniformMatrix4fv(parts_->toClip, 1, false, glm::value_ptr(toClip));
    glActiveTexture(GL_TEXTURE0);
    for (const DrawList::Call& call : list.Calls()) {
        glBindTexture(GL_TEXTURE_2D, call.picture);
        if (call.multiply) glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
        else glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        if (call.clip) {
            const Vec2 a = toClip * Vec4(call.clip->x, call.clip->y, 0, 1);
            const Vec2 b = toClip * Vec4(call.clip->Right(), call.clip->Top(), 0, 1);
            const Vec2 origin(area.x, area.y), half = Vec2(area.width, area.height) * 0.5f;
            Scissor(origin + (glm::min(a, b) + 1.0f) * half, origin + (glm::max(a, b) + 1.0f) * half);
        }
        glDrawElements(GL_TRIANGLES, static_cast<int>(call.indices), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(std::size_t{call.firstIndex} * sizeof indices[0]));
        if (call.clip) glDisable(GL_SCISSOR_TEST);
    }
}

}  // namespace engine
