#include "engine/draw/Gpu.h"

#include <SDL.h>
#include <epoxy/gl.h>
#include <fmt/format.h>

#include "engine/base/AtLoad.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Screen.h"
#include "engine/draw/gpu/Programs.h"
#include "engine/draw/gpu/TexturePlaces.h"
#include "engine/draw/material/Material.h"
#include "engine/host/MemoryReport.h"
#include "engine/time/LongFrames.h"

namespace engine {
struct Gpu::Parts {
    TexturePlaces places;
    Programs programs;
    unsigned vertices = 0, points = 0, indices = 0;
    GLsync painted = nullptr;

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
    }
    void Drop() {
        places.Clear();
        programs.Drop();
        glDeleteSync(painted);
        glDeleteBuffers(1, &points);
        glDeleteBuffers(1, &indices);
        glDeleteVertexArrays(1, &vertices);
    }
};

Gpu& TheGpu() {
    static PerRun<Gpu> gpu;
    return *gpu;
}
AT_LOAD(ReportsMemory([] {
    const auto held = TheGpu().Ready() ? TheGpu().Places().Count() : TexturePlaces::Held();
    return MemoryHeld{
        fmt::format("GPU: {} atlas pages, {} textures alone, {} MB", held.pages, held.alone, held.bytes >> 20)};
}));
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
    // Some drivers give, unasked, a window that takes colours for linear light, and brightens them.
    if (epoxy_has_gl_extension("GL_EXT_sRGB_write_control")) glDisable(GL_FRAMEBUFFER_SRGB_EXT);
    parts_ = std::make_unique<Parts>();
    parts_->places.ShowAt(TheScreen().shown.width / TheScreen().Size().x);
    ready_ = true;
    TheDrawing();  // hangs itself into the frame
    const std::string renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    isSoftware_ = renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
    Log("drawing with " + renderer);
}
void Gpu::Stop() {
    if (!ready_) return;
    parts_->Drop();
    parts_.reset();
    ready_ = isPainting_ = false;
}

bool Gpu::HasPainted(std::chrono::nanoseconds patience) {
    if (!ready_ || !isSoftware_) return true;
    GLsync& painted = parts_->painted;
    if (!painted) painted = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    const auto most = static_cast<GLuint64>(patience.count());
    isPainting_ = glClientWaitSync(painted, GL_SYNC_FLUSH_COMMANDS_BIT, most) == GL_TIMEOUT_EXPIRED;
    if (!isPainting_) glDeleteSync(std::exchange(painted, nullptr));
    return !isPainting_;
}

bool Gpu::WindowHolds(Color color) const {
    std::array<std::uint8_t, 4> pixel{};
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel.data());
    const auto is = [](std::uint8_t held, float wanted) { return held == std::lround(wanted * 255); };
    return is(pixel[0], color.r) && is(pixel[1], color.g) && is(pixel[2], color.b);
}

TexturePlaces& Gpu::Places() { return parts_->places; }
bool Gpu::Moves(const Material& material) { return parts_->programs.Moves(material); }

void Gpu::DropUnusedShaders() {
    if (ready_) parts_->programs.DropUnused();
}
void Gpu::BringAndDrop() {
    parts_->programs.DropNext();
    const Timed timed("bringing pictures to the GPU");
    parts_->places.BringSome();
}

void Gpu::Rehearse(const Material& material) {
    if (!ready_) return;
    const std::array<Vertex, 4> corners{
        {{{-1, -1, 0}, {0, 0}, {}}, {{1, -1, 0}, {1, 0}, {}}, {{1, 1, 0}, {1, 1}, {}}, {{-1, 1, 0}, {0, 1}, {}}}};
    DrawList list;
    list.Quads({.material = &material}, corners);
    Draw(list, Mat4(1), {0, 0, 1, 1});
    TheDrawing().Invalidate();  // so that the next frame paints over it
}

void Gpu::Scissor(Vec2 from, Vec2 to) const {
    glm::ivec2 low = glm::round(from), high = glm::round(to);
    if (limit_) {
        low = glm::max(low, glm::ivec2(limit_->x, limit_->y));
        high = glm::min(high, glm::ivec2(limit_->Right(), limit_->Top()));
    }
    glEnable(GL_SCISSOR_TEST);
    glScissor(low.x, low.y, std::max(0, high.x - low.x), std::max(0, high.y - low.y));
}
void Gpu::NoScissor() const {
    if (limit_) Scissor({limit_->x, limit_->y}, {limit_->Right(), limit_->Top()});
    else glDisable(GL_SCISSOR_TEST);
}
void Gpu::Limit(std::optional<Rect> area) {
    limit_ = area;
    NoScissor();
}

void Gpu::Aim(const Texture* target) {
    glBindFramebuffer(GL_FRAMEBUFFER, target ? parts_->places.WholeOf(*target).framebuffer : 0);
}
void Gpu::Fill(Color color, const Rect* area) {
    const Timed timed(Timed::kPainting);
    if (area) Scissor({area->x, area->y}, {area->Right(), area->Top()});
    else NoScissor();
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    NoScissor();
}

// Which pixels a call reaches, and what it leaves of them for others.
static void SetMasking(const Paint& paint) {
    const bool writes = paint.masking == Masking::Raise || paint.masking == Masking::Lower;
    glColorMask(!writes, !writes, !writes, !writes);
    if (paint.masking == Masking::None) return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    if (writes) glStencilFunc(GL_EQUAL, paint.level, 0xFF);
    else glStencilFunc(paint.masking == Masking::Inside ? GL_LEQUAL : GL_GREATER, paint.level, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, !writes ? GL_KEEP : paint.masking == Masking::Raise ? GL_INCR : GL_DECR);
}

static void SetBlend(const Paint& paint) {
    static constexpr unsigned factors[] = {GL_ZERO,
                                           GL_ONE,
                                           GL_DST_COLOR,
                                           GL_SRC_COLOR,
                                           GL_ONE_MINUS_DST_COLOR,
                                           GL_SRC_ALPHA,
                                           GL_ONE_MINUS_SRC_COLOR,
                                           GL_DST_ALPHA,
                                           GL_ONE_MINUS_DST_ALPHA,
                                           GL_SRC_ALPHA_SATURATE,
                                           GL_ONE_MINUS_SRC_ALPHA};
    if (const Material* m = paint.material) {
        glBlendFunc(factors[static_cast<int>(m->source)], factors[static_cast<int>(m->destination)]);
    } else if (paint.blend == Blend::Multiply) glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
    else glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Gpu::Draw(const DrawList& list, const Mat4& toClip, const Rect& area) {
    if (list.Calls().empty()) return;
    const Timed timed(Timed::kPainting);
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
    glActiveTexture(GL_TEXTURE0);
    parts_->programs.Begin();
    for (const DrawList::Call& call : list.Calls()) {
        if (call.clearsMasks) {
            NoScissor();
            glClear(GL_STENCIL_BUFFER_BIT);
            continue;
        }
        SetMasking(call.paint);
        SetBlend(call.paint);
        parts_->programs.Use(call.paint, toClip, parts_->places);
        glBindTexture(GL_TEXTURE_2D, call.picture);
        if (!call.clip) {
            NoScissor();
        } else {
            const Vec2 a = toClip * Vec4(call.clip->x, call.clip->y, 0, 1);
            const Vec2 b = toClip * Vec4(call.clip->Right(), call.clip->Top(), 0, 1);
            const Vec2 origin(area.x, area.y), half = Vec2(area.width, area.height) * 0.5f;
            Scissor(origin + (glm::min(a, b) + 1.0f) * half, origin + (glm::max(a, b) + 1.0f) * half);
        }
        glDrawElements(GL_TRIANGLES, static_cast<int>(call.indices), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(std::size_t{call.firstIndex} * sizeof indices[0]));
    }
    SetMasking({});
    NoScissor();
}

}  // namespace engine
