/*
 * Gives small components their behaviour: a button that scales under the pointer, one alpha for a
 * whole tree, and an object that hides by configuration. They do not depend on each other.
 */
#include "game/ui/widgets/SmallWidgets.h"

#include "engine/ui/Graphic.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"

namespace game {

void SpriteButton::Init() {
    if (!objBtnScale) objBtnScale = Owner();
    // Pressing adds scaleAdd to this value, so Init must run while the button is at rest.
    originScale = objBtnScale->LocalScale();
}

void SpriteButton::ScaleTo(engine::Vec3 scale) {
    scale_.Kill();
    if (objBtnScale) scale_ = engine::ScaleTo(*objBtnScale, scale, duration);
}

void SpriteButton::OnPointerClick(const engine::PointerEvent&) {
    ScaleTo(originScale);
    OnButtonClicked();
}

void SetAlphaInEditor::SetAlpha(float alpha) const {
    for (engine::Graphic* graphic : Owner().GetAllBelow<engine::Graphic>()) graphic->SetAlpha(alpha);
}

void UseFacebookWithConfig::OnEnabled() {
    // This only ever switches the object off; switching it on again is left to others.
    if (!ConfigManager::Instance().GameConfigsFrb().UseFacebookLogin()) Owner().SetActive(false);
}

}  // namespace game
