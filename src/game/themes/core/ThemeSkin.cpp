#include "game/themes/core/ThemeSkin.h"

#include <fmt/format.h>

#include "engine/draw/SpriteFacts.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Assets.h"

namespace game {
namespace {

// Beginnings of the names of the pictures that lie on a tile's glass.
constexpr std::string_view kSigns[]{"flick-", "all-lane-flick-", "slur", "head", "long-head", "long-stem"};

struct Wardrobe {
    engine::Ref<ThemeSkin> worn;
    engine::Event<> changed;
};
engine::PerRun<Wardrobe> wardrobe;

bool IsSign(const engine::Sprite& sprite) {
    if (!sprite.name.starts_with("pictures/tiles/")) return false;
    const std::string_view name = std::string_view(sprite.name).substr(sprite.name.rfind('/') + 1);
    return std::ranges::any_of(kSigns, [&](std::string_view sign) { return name.starts_with(sign); });
}

// The picture that one of this name takes the place of; empty when there is none.
std::string UsualPicture(const std::string& name) {
    for (const std::string& path : {"pictures/" + UsualMoods()[0].name + "/" + name, "pictures/" + name}) {
        if (!engine::TheAssets().File(path, ".png").empty()) return path;
    }
    return "";
}

}  // namespace

std::vector<std::string> ThemeSkin::Faults() const {
    std::vector<std::string> faults;
    for (const auto& [name, own] : pictures) {
        const std::string usual = UsualPicture(name);
        if (usual.empty()) faults.push_back(name + " takes the place of no picture");
        if (usual.empty() || !own) continue;
        const engine::Vec2 is = own->Facts().pivot, wanted = engine::SpriteFactsOf(usual).pivot;
        if (is == wanted) continue;
        faults.push_back(fmt::format("{} needs the pivot [{}, {}] in the sprites.json beside it, as {} has", own->name,
                                     wanted.x, wanted.y, usual));
    }
    return faults;
}

const ThemeSkin* ThemeSkin::Worn() { return wardrobe->worn.Get(); }
engine::Event<>& ThemeSkin::OnChanged() { return wardrobe->changed; }

void ThemeSkin::OnCreated() {
    const std::vector<Mood>& usual = UsualMoods();
    if (!lights.empty()) lights.resize(usual.size(), Mood(lights.back()));
    for (std::size_t mood = 0; mood < lights.size(); ++mood) lights[mood].name = usual[mood].name;
    wardrobe->worn = this;
    wardrobe->changed();
}

void ThemeSkin::OnDestroyed() {
    if (Worn() != this) return;
    wardrobe->worn = nullptr;
    wardrobe->changed();
}

engine::Sprite* ThemeSkin::Picture(std::string_view name) const {
    const auto found = pictures.find(std::string(name));
    return found == pictures.end() ? nullptr : found->second.Get();
}

void ThemeSkin::Dress(engine::Entity& tile) const {
    if (!signs) return;
    for (auto* renderer : tile.GetAllBelow<engine::SpriteRenderer>(engine::Inactive::Include)) {
        if (!renderer->sprite || renderer->material || !IsSign(*renderer->sprite)) continue;
        renderer->material = signMaterial;
        renderer->values.Set("_Sign", *signs);
    }
}

}  // namespace game
