#pragma once
#include "engine/draw/material/Material.h"
#include "game/themes/core/ThemeNormal.h"

namespace game {

// Gives each background a material of its own, and brings its own sounds. Fever and stars change nothing in it.
class ThemeHalloween : public ThemeNormal, public SoundsOfConfig {
public:
    std::vector<engine::Ref<engine::Material>> _halloweenMaterials;
    void SetHalloweenVisual(int index) const;
    DESCRIBED(ThemeHalloween, _halloweenMaterials)

protected:
    void OnEnabled() override;
    const ThemeConfig* Config() const override { return GetThemeConfig(); }

private:
    void OnChangeSprite(const Message& message) const;
};

}  // namespace game
