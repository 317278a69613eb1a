#pragma once
#include "engine/base/math/Math.h"

namespace engine {

class DrawList;
class Material;
class Texture;
class TexturePlaces;

// What pictures need of OpenGL ES 3. The host makes a window and its context and says here when it is there:
//
//     Gpu::AskForContext();                 // before SDL_CreateWindow
//     ... SDL_GL_CreateContext, made current ...
//     TheGpu().Start();                     // from now on Phase::Draw draws into the window; the host swaps
//     ... frames ...
//     TheGpu().Stop();                      // before the context goes
//
// Without it nothing is drawn and all else works: pictures have sizes, texts are measured, bounds are right. Nothing
// is lost when a context goes: what is shown with the next one is handed to it again.
class Gpu {
public:
    Gpu();
    ~Gpu();
    static void AskForContext();
    void Start();
    void Stop();
    bool Ready() const { return ready_; }
    bool IsSoftware() const { return isSoftware_; }  // the processor draws
    bool WindowHolds(Color color) const;             // in its lower left corner, when the next drawing begins

    // Drivers make a shader when it is first drawn with. This draws with it where nobody sees it.
    void Rehearse(const Material& material);

    // Shaders of what was shown before. Each is made again when it is needed.
    void DropUnusedShaders();

    // Software goes on painting after the last draw call, and swapping buffers would wait for it. Until this was true
    // no further frame is drawn. On a GPU it is true at once.
    bool HasPainted(std::chrono::nanoseconds patience);
    bool IsPainting() const { return isPainting_; }

    // --- for whoever draws
    void BringAndDrop();  // what waits for it, a little of it in each frame
    TexturePlaces& Places();
    void Aim(const Texture* target);       // where all goes from now on; none is the window
    void Limit(std::optional<Rect> area);  // nothing outside it is drawn, until there is no limit
    void Fill(Color color, const Rect* area = nullptr);
    // `area` in pixels of the target is what the matrix maps to.
    void Draw(const DrawList& list, const Mat4& toClip, const Rect& area);
    bool Moves(const Material& material);  // by itself, as its shader looks at the time

private:
    struct Parts;
    void Scissor(Vec2 from, Vec2 to) const;
    void NoScissor() const;
    std::unique_ptr<Parts> parts_;
    std::optional<Rect> limit_;
    bool ready_ = false, isSoftware_ = false, isPainting_ = false;
};

Gpu& TheGpu();

}  // namespace engine
