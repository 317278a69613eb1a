#include "game/liveops/challenge/SongChallengeMissionItem.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/ui/states/VisualState.h"

namespace game {

void SongChallengeMissionItem::Init(const SongChallengeMissionData& mission, int slot,
                                    SongChallengeController* challenge) {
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

void SongChallengeMissionItem::OnStartButtonClick() const {
    AnalyticsHelper::LogNormalAnalytic("button_click", "play_mission", slot_);
    const auto arrived = [challenge = challenge_] {
        SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::song_challenge_mission;
        if (challenge) challenge->SetUpNavigateData({MergeSceneType::BATTLE_MODE, {"SONG_CHALLENGE"}});
    };
    MessageBus::Announce({MessageBusType::OnMergeSceneNavigate,
                          NavigateData{MergeSceneType::DISCOVERY, {"SONG_DIFFICULTY", difficulty_}, arrived}});
}

}  // namespace game
