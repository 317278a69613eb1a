#include "engine/base/text/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/kit/container/Container.h"
#include "game/kit/container/Injected.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"

namespace game {

// A mission with its progress. Its button leads to the songs of that difficulty, and the next song back to the
// challenge.
class SongChallengeMissionItem : public engine::Component {
public:
    engine::Ref<engine::ProgressBar> _progressSlider;
    engine::Ref<engine::Label> _progressText, _descriptionText;
    engine::Ref<VisualState> _visualState;  // 1: completed

    void Init(const SongChallengeMissionData& mission, int slot, SongChallengeController* challenge) {
        difficulty_ = mission.PlayListNavigationID;
        slot_ = engine::Format("slot {0}", slot);
        challenge_ = challenge;
        const int target = std::max(mission.FinalValue, 1), reached = std::clamp(mission.CurrentProgress, 0, target);
        _progressText->text = engine::Format("{0}/{1}", reached, target);
        _progressSlider->Set(static_cast<float>(reached) / static_cast<float>(target));
        _descriptionText->text = mission.DescriptionText;
        _visualState->SetState(mission.IsMet() ? 1 : 0);
        if (mission.IsMet()) AnalyticsHelper::LogNormalAnalytic("song_challenge", "mission_complete", slot_);
    }

    void OnStartButtonClick() const {
        AnalyticsHelper::LogNormalAnalytic("button_click", "play_mission", slot_);
        SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::song_challenge_mission;
        const auto armWayBack = [challenge = challenge_] {
            if (challenge) challenge->SetUpNavigateData({MergeSceneType::BATTLE_MODE, {"SONG_CHALLENGE"}});
        };
        MessageBus::Announce({MessageBusType::OnMergeSceneNavigate,
                              NavigateData{MergeSceneType::DISCOVERY, {"SONG_DIFFICULTY", difficulty_}, armWayBack}});
    }
    DESCRIBED(SongChallengeMissionItem, _progressSlider, _progressText, _descriptionText, _visualState,
              OnStartButtonClick)

private:
    std::string difficulty_, slot_;
    SongChallengeController* challenge_ = nullptr;
};

// Lists the missions; it closes when one of them leads away.
class SongChallengeMissionPopup : public SVView, public Injected<SongChallengeMissionPopup> {
public:
    engine::Ref<engine::Entity> itemTemplate, content;

    void Construct(Container* scope) { challenge_ = SongChallengeController::In(scope); }
    bool InstantNewWhenGet() const override { return true; }
    void OnKeyBack() override { OnClose(); }
    void Init() override {
        int slot = 0;
        for (const SongChallengeMissionData& mission : SongChallengeController::GetMissions())
            engine::Copy(*itemTemplate, content.Get())
                .Get<SongChallengeMissionItem>()
                ->Init(mission, slot++, challenge_);
        messages_.Add(MessageBusType::OnMergeSceneNavigate, {*this, [this](const Message&) {
                                                                 if (Owner().OwnActive() && !isClosing) OnClose();
                                                             }});
    }
    DESCRIBED(SongChallengeMissionPopup, itemTemplate, content)

private:
    SongChallengeController* challenge_ = nullptr;
    MessageSubscriptions messages_;
};

}  // namespace game
