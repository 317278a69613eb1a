/*
 * Describes a chest that its owner arms with Setup, steps with Advance and puts to rest with
 * Reset. The claim callback tells the owner when the reward is handed out.
 */
#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Animator;
class Clip;
class Particles;
}  // namespace engine

namespace game {

// The chest behind the last ad: a touch anywhere opens it, a second one skips the opening.
class InterstitialAdsRewardChest : public engine::Component, public engine::IPointerDown {
public:
    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Particles> tapEffect;
    engine::Ref<engine::Clip> ChestTapSound, ChestOpenSound;

    engine::Routine Setup(SongPtr song, engine::Delegate<void()> onRewardClaimed);
    void Reset();
    void Advance();
    void AnimatorEvent_OnRewardsDistributed();
    DESCRIBED(InterstitialAdsRewardChest, animator, tapEffect, ChestTapSound, ChestOpenSound,
              AnimatorEvent_OnRewardsDistributed)

private:
    // Advance acts only in Closed and Opening. Away lasts until Setup has finished and returns
    // with Reset; Skipped ignores further touches.
    enum class Phase { Away, Closed, Opening, Skipped };

    void OnFrame() override;
    void OnPointerDown(const engine::PointerEvent& event) override;

    SongPtr song_;
    // Filled by Setup and emptied by the first distribution, which limits each Setup to one claim.
    engine::Delegate<void()> onRewardClaimed_;
    Phase phase_ = Phase::Away;
};

}  // namespace game
