#include "engine/draw/Rehearsal.h"

#include "engine/base/PerRun.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/Entity.h"

namespace engine {
namespace {

PerRun<std::vector<Ref<Material>>> materials;

void RehearseMaterials() {
    using Program = std::tuple<std::string, std::set<std::string, std::less<>>, BlendFactor, BlendFactor>;
    std::set<Program> done;
    for (const Ref<Material>& material : std::vector(*materials)) {
        if (!material) continue;
        if (!done.emplace(material->ShaderName(), material->Keywords(), material->source, material->destination).second)
            continue;
        TheGpu().Rehearse(*material);
    }
}

void RehearseText(TextRenderer& renderer) {
    const bool hasNumber = std::ranges::any_of(renderer.text, [](char c) { return c >= '0' && c <= '9'; });
    const std::string own = hasNumber ? std::exchange(renderer.text, "0123456789") : renderer.text;
    renderer.TextSize();
    renderer.text = own;
}

}  // namespace

void EnlistForRehearsal(Material& material) {
    if (materials->size() == materials->capacity())
        std::erase_if(*materials, [](const Ref<Material>& one) { return !one; });
    materials->emplace_back(material);
}

void Rehearse(const Entity& scene) {
    if (!TheGpu().Ready()) return;
    RehearseMaterials();
    for (TextRenderer* text : scene.GetAllBelow<TextRenderer>(Inactive::Include)) RehearseText(*text);
}

}  // namespace engine
