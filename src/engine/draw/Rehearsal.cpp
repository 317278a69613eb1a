/*
 * Draws shaders and measures texts ahead of their first real use, a few milliseconds in each
 * frame. Materials enlist in one shared list; a rehearsal walks a copy of it, gives the GPU one
 * material per distinct program, then turns to the texts below the scene. References are tested
 * again after each wait, as what they name may be gone by then.
 */
#include "engine/draw/Rehearsal.h"

#include <chrono>

#include "engine/base/PerRun.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/Entity.h"

namespace engine {
namespace {

PerRun<std::vector<Ref<Material>>> materials;

// How much of a frame is spent on this.
class Share {
public:
    bool IsSpent() const { return Clock::now() > end_; }
    void Renew() { end_ = Clock::now() + std::chrono::milliseconds(3); }

private:
    using Clock = std::chrono::steady_clock;
    // Over as soon as it is made, so the first piece of work waits for a new frame.
    Clock::time_point end_ = Clock::now();
};

void RehearseText(TextRenderer& renderer) {
    const bool hasNumber = std::ranges::any_of(renderer.text, [](char c) { return c >= '0' && c <= '9'; });
    const std::string own = hasNumber ? std::exchange(renderer.text, "0123456789") : renderer.text;
    renderer.TextSize();
    renderer.text = own;
}

}  // namespace

void EnlistForRehearsal(Material& material) {
    // Emptied references are swept out only when the list would have to grow, not at each call.
    if (materials->size() == materials->capacity())
        std::erase_if(*materials, [](const Ref<Material>& one) { return !one; });
    materials->emplace_back(material);
}

Task<> Rehearse(Ref<Entity> scene) {
    Share share;
    using Program = std::tuple<std::string, std::set<std::string, std::less<>>, BlendFactor, BlendFactor>;
    std::set<Program> done;
    // A copy, because materials may enlist during a wait and move the list's storage.
    for (const Ref<Material>& material : std::vector(*materials)) {
        if (!material || !TheGpu().Ready()) continue;
        if (!done.emplace(material->ShaderName(), material->Keywords(), material->source, material->destination).second)
            continue;
        if (share.IsSpent()) {
            co_await NextFrame();
            share.Renew();
        }
        if (material && TheGpu().Ready()) TheGpu().Rehearse(*material);
    }
    if (!scene || !TheGpu().Ready()) co_return;
    std::vector<Ref<TextRenderer>> texts;
    // Held as references, since plain pointers could dangle after a wait.
    for (TextRenderer* text : scene->GetAllBelow<TextRenderer>(Inactive::Include)) texts.emplace_back(*text);
    for (const Ref<TextRenderer>& text : texts) {
        if (share.IsSpent()) {
            co_await NextFrame();
            share.Renew();
        }
        if (text) RehearseText(*text);
    }
}

}  // namespace engine
