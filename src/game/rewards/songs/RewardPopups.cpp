// The two popups that present the rewards of a RewardPopupModel, one after the other.
#include "engine/base/text/Text.h"
#include "engine/motion/animators/Animator.h"
#include "engine/particles/Particles.h"
#include "engine/sound/Clip.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/rewards/songs/RewardPopupModel.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/session/audio/PlaySongPreviewManager.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songs/covers/SongDataUtilities.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"

namespace game {

RewardModel RewardModel::OfSong(const SongPtr& song) {
    const auto loadCover = [song](engine::Image& target) {
        if (song->squareCover.empty()) return;
        SongDataUtilities::LoadCoverImage(
            song->squareCover,
            [image = engine::Ref(target)](engine::Ref<engine::Sprite> cover) {
                if (image) image->sprite = cover;
            },
            [](const std::string& error) { LogV2::LogError("[FS-Progression] Error loading cover image: " + error); });
    };
    return {song->songName.empty() ? "Unknown Song" : song->songName, song->singerName, song->difficulty, song,
            loadCover};
}

// What both have in common: the queue, and the two buttons that work through it.
class RewardQueuePopup : public SVView {
public:
    engine::Ref<engine::Label> _rewardTitle, _subText;
    engine::Ref<engine::Image> _rewardIcon;

    void OnSet(const engine::Any& given) override {
        model_ = given.Or(RewardPopupModel());
        userWantToPlay_ = false;
        if (!model_.Rewards.empty()) ProcessNextRewardOrClose();
    }
    void OnKeyBack() override { OnCloseButtonClick(); }
    void OnClose() override {
        SVView::OnClose();
        if (const auto result = std::exchange(model_.ResultAction, nullptr)) result(userWantToPlay_);
    }
    void OnPlayButtonClick() {
        userWantToPlay_ = ReportsPlay();
        Answer(model_.ClaimAction);
    }
    void OnCloseButtonClick() { Answer(model_.CloseAction); }
    void ProcessNextRewardOrClose() {
        if (model_.Rewards.empty()) return OnClose();
        const RewardModel reward = std::move(model_.Rewards.front());
        model_.Rewards.pop();
        Present(reward);
    }
    DESCRIBED(RewardQueuePopup, _rewardTitle, _subText, _rewardIcon, OnPlayButtonClick, OnCloseButtonClick,
              ProcessNextRewardOrClose)

protected:
    virtual bool ReportsPlay() const { return false; }
    virtual void Present(const RewardModel& reward) {
        _rewardTitle->SetText(reward.Title);
        _subText->SetText(reward.SubText);
        _rewardIcon->sprite = Singleton::GameInfo().DefaultSongCover();
        if (reward.GetCoverImageAction) reward.GetCoverImageAction(*_rewardIcon);
    }
    bool userWantToPlay_ = false;

private:
    void Answer(const engine::Delegate<void()>& action) {
        if (isClosing) return;
        if (action) action();
        ProcessNextRewardOrClose();
    }
    RewardPopupModel model_;
};

// The plain one: a title, a line and a picture.
class SingleRewardPopup : public RewardQueuePopup {
public:
    DESCRIBED(SingleRewardPopup)
};

// The rich one: it reveals a song with sounds, in the colours of its difficulty.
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
        RewardQueuePopup::OnSet(given);
        if (song_) AudioEffectManager::Instance().PlaySound(SongRevealingSound);
    }
    void OnClose() override {
        GlobalService::Instance().isInRewardScreen = userWantToPlay_;
        EndLoop();
        RewardQueuePopup::OnClose();
    }
    void AnimatorEvent_PlayChestRevealedSound() {
        if (isClosing) return;
        AudioEffectManager::Instance().PlaySound(SongRevealedSound, 2);
        if (song_) PlaySongPreviewManager::Instance().PlayPreview(song_);
        if (SongRevealedLoopSound) loop_ = Start(LoopAfterReveal());
    }
    DESCRIBED(GlobalRewardPopup, _contentVS, _backgroundPresets, _popupAnimator, _mainButtonPanel, _claimButtons,
              _difficultyTag, SongRevealingSound, SongRevealedSound, SongRevealedLoopSound,
              AnimatorEvent_PlayChestRevealedSound)

private:
    void OnCreated() override {
        SVView::OnCreated();
        const auto [isOn, config] = Singleton::FeatureConfig().GlobalRewardPopup.FetchConfigs();
        if (!isOn) return;
        if (config.AnimationSpeedScale > 0) {
            _popupAnimator->speed = config.AnimationSpeedScale;
            for (auto* sparks : Owner().GetAllBelow<engine::Particles>(engine::Inactive::Include))
                sparks->speed = config.AnimationSpeedScale;
        }
        _contentVS->SetState(static_cast<int>(config.VisualType));
        _mainButtonPanel->SetActive(!config.SimplifiedButton);
        for (const auto& button : _claimButtons) button->SetActive(config.SimplifiedButton);
    }
    void OnDisabled() override { EndLoop(); }
    bool ReportsPlay() const override { return true; }

    void Present(const RewardModel& reward) override {
        RewardQueuePopup::Present(reward);
        song_ = reward.SongData;
        const std::string level = song_ ? engine::ToLower(song_->difficulty) : "easy";
        _backgroundPresets->SetState(level == "easy" || level == "normal"   ? "blue"
                                     : level == "hard" || level == "expert" ? "gold"
                                                                            : "red");
        if (song_) _difficultyTag->Initialize(song_);
        _difficultyTag->SetActive(song_ != nullptr);
    }
    engine::Routine LoopAfterReveal() {
        co_await engine::Seconds(SongRevealedSound->Length());
        isLooping_ = true;
        AudioEffectManager::Instance().PlaySound(SongRevealedLoopSound, 1, true);
    }
    void EndLoop() {
        loop_.End();
        if (std::exchange(isLooping_, false) && AudioEffectManager::IsInstanceValid())
            AudioEffectManager::Instance().StopSound(SongRevealedLoopSound);
    }

    SongPtr song_;
    engine::Started loop_;
    bool isLooping_ = false;
};

}  // namespace game
