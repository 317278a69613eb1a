#include "game/themes/backgrounds/AutoInjectTintTexture.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"
#include "engine/draw/material/Material.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeController.h"

namespace game {

void AutoInjectTintTexture::Construct(CosmeticController* cosmeticController) {
    _cosmeticController = cosmeticController;
}

void AutoInjectTintTexture::OnCreated() {
    MessageBus::Instance().Subscribe(MessageBusType::ChangeSprite, {this, &AutoInjectTintTexture::OnMoodChangeSprite});
    if (auto* renderer = Owner().Get<engine::Renderer>()) _material = renderer->OwnMaterial();
}

void AutoInjectTintTexture::OnEnabled() {
    const ThemeController* theme = _cosmeticController ? _cosmeticController->CurrentTheme() : nullptr;
    if (theme && theme->bgSprite && theme->bgSprite->sprite)
        UpdateColorTintTexture(theme->bgSprite->sprite->GetTexture());
}

void AutoInjectTintTexture::OnMoodChangeSprite(const Message& message) const {
    const ThemeController* theme = _cosmeticController ? _cosmeticController->CurrentTheme() : nullptr;
    const int index = message.data.Or(-1);
    if (!theme || index < 0 || index >= std::ssize(theme->moodChangeBgs)) return;
    if (const auto sprite = theme->moodChangeBgs[static_cast<std::size_t>(index)]) {
        UpdateColorTintTexture(sprite->GetTexture());
    }
}

void AutoInjectTintTexture::UpdateColorTintTexture(engine::Texture* texture) const {
    if (texture && _material) _material->Set("_ColorTintTex", texture);
}

}  // namespace game
