/*
 * Pulses the prompt while the popup is shown and turns the first tap into a close followed by the
 * tap event.
 */
#include "game/safemode/vellotap/menu/TapRevive.h"

#include "engine/ui/UiTweens.h"
#include "game/safemode/vellotap/play/GameEvents.h"

namespace game::vellotap {

void TapRevive::OnEnabled() {
    _txtTapToPlay->color.a = 0;
    engine::FadeTo(*_txtTapToPlay, 1, 1).SetLoops(-1, engine::LoopKind::Yoyo);
}
// The fade loops without end, so it has to be killed here.
void TapRevive::OnDisabled() { engine::TheTweens().Kill(*_txtTapToPlay); }

void TapRevive::HandleTapToPlay() {
    if (std::exchange(isTapped_, true)) return;  // a second tap while it closes
    Close();
    GameEvents::Instance().OnTapToPlay();
}

}  // namespace game::vellotap
