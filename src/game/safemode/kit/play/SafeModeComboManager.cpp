/*
 * Listens for note hits, adds each to the play's result and keeps the current and the longest
 * combo, with the label, panel and animation that show them. A miss ends the combo; other results
 * extend it.
 */
#include "game/safemode/kit/play/SafeModeComboManager.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"

namespace game::safemode {

void SafeModeComboManager::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::OnNoteHit, {this, &SafeModeComboManager::OnNoteHit});
}

void SafeModeComboManager::OnFirstFrame() { gameplayCore = SafeModeGameplayCore::Instance(); }

void SafeModeComboManager::OnNoteHit(const EventData& data) {
    const auto* hit = Payload<SafeModeHitData>(data);
    if (!hit) return;
    // Comes before the branch so that misses are counted too.
    if (gameplayCore) ++gameplayCore->Result->hitCounts[hit->hitResult];
    if (hit->hitResult != SafeModeHitResult::Miss) return AddCombo();
    CurrentCombo = 0;
    if (comboPanel) comboPanel->SetActive(false);
}

void SafeModeComboManager::AddCombo() {
    constexpr int kSeenAbove = 2;
    ++CurrentCombo;
    ShowAnimation();
    if (comboText) comboText->text = prefix + std::to_string(CurrentCombo);
    if (comboPanel && CurrentCombo > kSeenAbove) comboPanel->SetActive(true);
    // The record moves only when beaten: after a run of 5 and a miss, a run of 3 leaves it at 5.
    if (CurrentCombo <= MaxCombo) return;
    MaxCombo = CurrentCombo;
    if (gameplayCore) gameplayCore->Result->maxCombo = MaxCombo;
}

void SafeModeComboManager::ShowAnimation() {
    if (!comboAnimation) return;
    // Stops a pop still running and resets the scale, so quick hits each start from 1.
    engine::TheTweens().Kill(*comboAnimation);
    comboAnimation->SetLocalScale(engine::Vec3(1));
    const auto back = [object = comboAnimation] {
        if (object) engine::ScaleTo(*object, 1.0f, 0.05);
    };
    engine::ScaleTo(*comboAnimation, 1.2f, 0.1).SetEase(engine::Ease::OutBack).OnComplete(back);
}

}  // namespace game::safemode
