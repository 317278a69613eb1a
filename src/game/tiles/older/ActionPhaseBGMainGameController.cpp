#include "game/tiles/older/ActionPhaseBGMainGameController.h"

#include "engine/motion/PictureTweens.h"
#include "game/effects/Showing.h"
#include "game/tiles/older/EffectTouchPopularController.h"

namespace game {

void ActionPhaseBGMainGameController::OnEnabled() {
    if (bgBlur) bgBlur->SetEnabled(false);
    Listen(MessageBusType::ActionPhaseBG, {this, &ActionPhaseBGMainGameController::OnChangeActionPhase});
}

void ActionPhaseBGMainGameController::OnChangeActionPhase(const Message& message) {
    if (const int* phase = message.data.Find<int>()) OnPhase(*phase);
}

void ActionPhaseBGMainGameController::OnPhase(int phase) {
    const auto found = shownWith.find(phase);
    if (found == shownWith.end()) return;
    for (const auto& object : found->second) Show(object, true);
}

void ActionPhaseBGMainGameController::TakePerfectLine() const {
    if (perfectImg) perfectImg->SetParent(&Owner());
}

void ActionPhaseBGMainGameController::EffectShowBlurBG(const engine::Delegate<void()>& completedShowBlurBG) {
    if (!bgBlur) return completedShowBlurBG();
    bgBlur->SetEnabled(true);
    TakePerfectLine();
    engine::FadeTo(*bgBlur, 1, fadeOutDuration).OnComplete({*this, [this, completedShowBlurBG] {
                                                                Show(bgMain, false);
                                                                completedShowBlurBG();
                                                            }});
}

// --- under the fingers

void ActionPhaseBGMainGameController::OnChangeCameraSpeed(float speed) {
    const auto band = std::ranges::find_if(speedBands, [speed](const SpeedBand& one) { return speed <= one.upTo; });
    if (!effectTouch || band == speedBands.end() || std::exchange(curY_, band->height) == band->height) return;
    effectTouch->AddYNoMulti = band->height;
}

void ActionPhaseBGMainGameController::NoteTouched(engine::Vec3 wPos, int tileIndex, bool isLongNote) {
    if (effectTouch) effectTouch->ShowEffectTouch(wPos, tileIndex, isLongNote);
}

void ActionPhaseBGMainGameController::NoteEnded(int tileIndex) {
    if (effectTouch) effectTouch->EndedEffectLong(tileIndex);
}

}  // namespace game
