#include "game/tiles/older/EffectTouchPopularController.h"

#include "engine/draw/Camera.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Entity.h"

namespace game {

void EffectTouchPopularController::ShowEffectTouch(engine::Vec3 vPos, int tileIndex, bool isLongNote) {
    const engine::Camera* camera = myCam ? myCam.Get() : engine::Camera::Main();
    if (isLongNote) ShowLong(camera->ViewportToWorld(vPos), tileIndex);
    else ShowTap(camera->ScreenToWorld(vPos));
}

void EffectTouchPopularController::ShowLong(engine::Vec3 place, int tileIndex) {
    const auto isFree = [this](const auto& effect) {
        return std::ranges::none_of(dicLong_, [&](const auto& taken) { return taken.second == effect; });
    };
    const auto effect = std::ranges::find_if(effectMultiNotes, isFree);
    if (dicLong_.contains(tileIndex) || effect == effectMultiNotes.end()) return;
    (*effect)->SetPosition(place);
    (*effect)->SetLocalPosition((*effect)->LocalPosition() + engine::Vec3(0, AddYNoMulti, 0));
    (*effect)->SetActive(true);
    dicLong_[tileIndex] = *effect;
}

void EffectTouchPopularController::EndedEffectLong(int index) {
    const auto held = dicLong_.find(index);
    if (held == dicLong_.end()) return;
    if (held->second) held->second->SetActive(false);
    dicLong_.erase(held);
}

void EffectTouchPopularController::ShowTap(engine::Vec3 place) const {
    constexpr double kFlash = 0.4;  // seconds
    if (effectSimpleNotes.empty()) return;
    const auto hidden = std::ranges::find_if(effectSimpleNotes, [](const auto& one) { return !one->OwnActive(); });
    engine::Entity& flash = hidden == effectSimpleNotes.end() ? *effectSimpleNotes[0] : **hidden;
    engine::TheTweens().Kill(flash);  // taken from an earlier tap, it lasts anew
    flash.SetPosition(place);
    flash.SetActive(true);
    engine::After(kFlash, {flash, [&flash] { flash.SetActive(false); }}).SetTarget(flash);
}

}  // namespace game
