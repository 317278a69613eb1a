/*
 * Presents queued rewards with a reveal sound, a preview of the song and, if one is set, a looping
 * sound. OnCreated applies the feature's layout and speed once, while Present sets the colours and
 * song_ for each reward. The animation event later reads song_ for the preview and starts the
 * loop. Closing and disabling both end that loop through EndLoop.
 */
#include "engine/base/text/Text.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/sound/Clip.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/rewards/songs/RewardPopupModel.h"
#include "game/rewards/songs/RewardQueuePopup.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"

namespace game {

// The large reward popup: it reveals a song with sounds, in the colours of its difficulty.
class GlobalRewardPopup : public RewardQueuePopup {
public:
    engine::Ref<VisualState> _contentVS;          // by GlobalRewardVisualType
    engine::Ref<VisualState> _backgroundPresets;  // light and banner: blue, gold, red
    engine::Ref<engine::Animator> _popupAnimator;
    engine::Ref<engine::Entity> _mainButtonPanel;
    std::vector<engine::Ref<engine::Entity>> _claimButtons;
    engine::Ref<DifficultyTag> _difficultyTag;
    engine::Ref<engine::Clip> SongRevealingSound, SongRevealedSound, SongRevealedLoopSound;

    bool InstantNewWhenGet() const override { return true; }
    void OnSet(const engine::Any& given) override {
        // The base presents the first reward, which sets song_ by way of Present, so the test
        // below has to follow it.
        RewardQueuePopup::OnSet(given);
        if (song_) AudioEffectManager::Instance().PlaySound(SongRevealingSound);
    }
    void OnClose() override {
        // Written before the base call, which runs ResultAction, so that callback already finds
        // the flag up to date.
        GlobalService::Instance().isInRewardScreen = userWantToPlay_;
        EndLoop();
        RewardQueuePopup::OnClose();
    }
    void AnimatorEvent_PlayChestRevealedSound() {
        // The event may still arrive while the popup closes, and would then start a preview and a
        // loop.
        if (isClosing) return;
        AudioEffectManager::Instance().PlaySound(SongRevealedSound, 2);
        PlaySongPreviewManager::Instance().PlayUnasked(song_, PlaySongPreviewManager::WhileActive(*this));
        if (SongRevealedLoopSound) loop_ = Start(LoopAfterReveal());
    }
    DESCRIBED(GlobalRewardPopup, _contentVS, _backgroundPresets, _popupAnimator, _mainButtonPanel, _claimButtons,
              _difficultyTag, SongRevealingSound, SongRevealedSound, SongRevealedLoopSound,
              AnimatorEvent_PlayChestRevealedSound)

private:
    void OnCreated() override {
        SVView::OnCreated();
        const auto [isOn, config] = Singleton::FeatureConfig().GlobalRewardPopup.FetchConfigs();
        // With the feature off, the speeds and buttons stay as the popup was built.
        if (!isOn) return;
        // Zero or less leaves the speeds alone. Inactive particles are included so that those
        // switched on later keep the same pace.
        if (config.AnimationSpeedScale > 0) {
            _popupAnimator->speed = config.AnimationSpeedScale;
            for (auto* sparks : Owner().GetAllBelow<engine::Particles>(engine::Inactive::Include))
                sparks->speed = config.AnimationSpeedScale;
        }
        _contentVS->SetState(static_cast<int>(config.VisualType));
        // The panel and the claim buttons exclude each other: one setting shows the first or the
        // others.
        _mainButtonPanel->SetActive(!config.SimplifiedButton);
        for (const auto& button : _claimButtons) button->SetActive(config.SimplifiedButton);
    }
    void OnDisabled() override { EndLoop(); }
    bool ReportsPlay() const override { return true; }

    void Present(const RewardModel& reward) override {
        RewardQueuePopup::Present(reward);
        song_ = reward.SongData;
        // Lower case makes "Hard" match "hard" and give gold. No song counts as easy and gives
        // blue; any other text, even an empty one, gives red.
        const std::string level = song_ ? engine::ToLower(song_->difficulty) : "easy";
        _backgroundPresets->SetState(level == "easy" || level == "normal"   ? "blue"
                                     : level == "hard" || level == "expert" ? "gold"
                                                                            : "red");
        if (song_) _difficultyTag->Initialize(song_);
        _difficultyTag->SetActive(song_ != nullptr);
    }
    engine::Routine LoopAfterReveal() {
        co_await engine::Seconds(SongRevealedSound->Length());
        // Set only when the loop is about to play, so that ending the routine during the wait does
        // not stop a sound that never began.
        isLooping_ = true;
        AudioEffectManager::Instance().PlaySound(SongRevealedLoopSound, 1, true);
    }
    void EndLoop() {
        loop_.End();
        // The exchange lets OnClose and OnDisabled both call this while the sound is stopped once.
        // The manager is tested because it may already be gone at shutdown.
        if (std::exchange(isLooping_, false) && AudioEffectManager::IsInstanceValid())
            AudioEffectManager::Instance().StopSound(SongRevealedLoopSound);
    }

    SongPtr song_;
    engine::Started loop_;
    bool isLooping_ = false;
};

}  // namespace game
