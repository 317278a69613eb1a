/*
 * Turns a changed star count into the next phase of the background. Each change that passes the
 * filters is announced as a mood change and, if a theme has handed over a sliced background, run
 * on that as well. An A/B option read on creation settles who wins during the fever: either stars
 * gained then are only kept as a backup phase, or the fever's colour messages are ignored.
 */
#include "game/session/course/StarPhases.h"

#include "game/config/abtest/AbtestController.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/themes/backgrounds/SliceAnim.h"
#include "game/themes/core/CosmeticController.h"

namespace game {

void StarPhases::OnCreated() {
    cosmetics->OnLoadedSliceAnim += {this, &StarPhases::SetAnimSlice};
    const std::string fever = AbtestController::Instance().GetDataOptionAb("AB_FEVER_MODE5");
    // Only a value with exactly one '|' counts: one ending in "|on" sets abtestFeverMode_, any
    // other ending sets ignoreFeverMess_. Otherwise both flags stay false, and stars and fever
    // colours both reach the background.
    if (std::ranges::count(fever, '|') != 1) return;
    abtestFeverMode_ = fever.ends_with("|on");
    ignoreFeverMess_ = !abtestFeverMode_;
}

void StarPhases::OnEnabled() {
    Listen(StarCrownManager::onStarChange(), {this, &StarPhases::onStarChanged});
    Listen(MessageBusType::FeverModeColor, {this, &StarPhases::OnFeverModeActivate});
}

void StarPhases::SetAnimSlice(SliceAnim& anim) {
    sliceAnim_ = anim;
    if (anim.scaleToFill) anim.scaleToFill->mainCam = GamePlayCore::Instance().cam;
    if (!anim.Initialized()) anim.Init();
}

void StarPhases::InitSliceAnim() const {
    if (sliceAnim_) sliceAnim_->Init();
}

void StarPhases::onStarChanged(int star, bool) const {
    GlobalService& global = GlobalService::Instance();
    if (global.playmode != GAME_PLAY_MODE::NORMAL || global.CurrentSongPlay()->IsBlueprint) return;
    if (ConfigABThemeSelection::RunSelectionTheme() || star == 4 || star == 5 || global.IsMoodChangeAvailable()) return;
    // Star 3 gives phase 3, stars 4 and 5 have already returned above, and star 6 is capped to
    // phase 4.
    const int phase = std::min(star, 4);  // the last one comes with the third crown
    if (abtestFeverMode_ && GamePlayCore::Instance().IsInFeverMode()) {
        // RunPhase() now would disturb the running fever, so the phase is only handed over, and no
        // mood change is announced.
        if (sliceAnim_) sliceAnim_->SetPhaseForBackup(phase);
        return;
    }
    MessageBus::Announce({MessageBusType::MoodChange, phase});
    if (sliceAnim_) sliceAnim_->RunPhase(phase);
}

// The fever is over when the field is white again.
void StarPhases::OnFeverModeActivate(const Message& message) const {
    const auto* color = message.data.Find<engine::Color>();
    if (ignoreFeverMess_ || !color || !sliceAnim_) return;
    const engine::Vec4 offWhite(color->r - 1, color->g - 1, color->b - 1, color->a - 1);
    // The squared distance to opaque white: (1, 1, 1, 1) gives 0 and ends the fever, (1, 0, 0, 1)
    // gives 2 and runs it. The small bound absorbs rounding in the colour.
    sliceAnim_->RunBgFeverMode(glm::dot(offWhite, offWhite) >= 1e-10f);
}

}  // namespace game
