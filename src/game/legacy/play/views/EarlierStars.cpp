#include "game/legacy/play/views/EarlierStars.h"

#include "engine/motion/animators/Animator.h"
#include "game/effects/Showing.h"
#include "game/kit/bus/MessageBus.h"
#include "game/legacy/play/views/RecordView.h"
#include "game/songs/Stars.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/tiles/older/ActionPhaseThemes.h"

namespace game {
namespace {

// The sea is the only scenery that this variant makes grow in its own order; null for the others.
NormalActionPhaseThemes* Sea() {
    return dynamic_cast<NormalActionPhaseThemes*>(NoctaviaGameplayData::Instance().currentThemes.Get());
}

void Trigger(const NormalActionPhaseThemes& sea, const char* name) {
    if (sea.bgAnimator) sea.bgAnimator->SetTrigger(name);
}
void ShowBubbles(const NormalActionPhaseThemes& sea, int most) {
    if (!sea.particleBubble) return;
    sea.particleBubble->limit = most;
    Show(sea.particleBubble, true);
}

void Grow(const NormalActionPhaseThemes& sea, int stars) {
    switch (stars) {
        case 1: Trigger(sea, "FirstStar"); return ShowAndPlay(sea.particleSnow);
        case 2: return ShowBubbles(sea, 10);
        case 3: return ShowBubbles(sea, 100);
        case 4:
            Trigger(sea, "FirstCrown");
            StopAndClear(sea.particleSnow);
            Show(sea.particleSnow, false);
            return ShowAndPlay(sea.particleStarFly);
        case 5: Trigger(sea, "SecondCrown"); return ShowAndPlay(sea.particleSnow);
        default: return;
    }
}

}  // namespace

void EarlierStars::ResetGame() {
    EndRoutines();
    for (const auto& view : {recordviewStars, recordviewCrowns}) {
        view->ShowNumRecord(0, true);
        view->SetVisible(false, 0);
    }
    const NormalActionPhaseThemes* sea = Sea();
    if (!sea) return;
    Trigger(*sea, "Reset");
    for (const auto& effect : {sea->particleBubble, sea->particleSnow, sea->particleStarFly}) Show(effect, false);
}

void EarlierStars::ShowRecordProgress(int stars) {
    if (const NormalActionPhaseThemes* sea = Sea()) Grow(*sea, stars);
    else MessageBus::Announce({MessageBusType::ActionPhaseBG, stars});
    const bool isCrown = stars > kStars;
    const engine::Ref<RecordView>& view = isCrown ? recordviewCrowns : recordviewStars;
    view->ShowNumRecord(isCrown ? stars - kStars : stars, true);
    Start(ShowShortly(view));
}

engine::Routine EarlierStars::ShowShortly(engine::Ref<RecordView> view) {
    constexpr float kFade = 0.25f;
    view->SetVisible(true, kFade);
    co_await engine::Seconds(1.25);
    view->SetVisible(false, kFade);
}

// A song that plays itself shows the scenery fully grown from the start, only with fewer bubbles.
void EarlierStars::SetAutoPlayUI() {
    const NormalActionPhaseThemes* sea = Sea();
    if (!sea) return MessageBus::Announce({MessageBusType::ActionPhaseBG, 5});
    ShowBubbles(*sea, 50);
    Grow(*sea, 5);
}

}  // namespace game
