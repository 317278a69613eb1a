#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class SongChallengeController;
class VisualState;
struct SongChallengeMissionData;

// A mission with its progress. Its button leads to the songs of that difficulty, and the next song back to the
// challenge.
class SongChallengeMissionItem : public engine::Component {
public:
    engine::Ref<engine::ProgressBar> _progressSlider;
    engine::Ref<engine::Label> _progressText, _descriptionText;
    engine::Ref<VisualState> _visualState;  // 1: completed

    void Init(const SongChallengeMissionData& mission, int slot, SongChallengeController* challenge);
    void OnStartButtonClick() const;
    DESCRIBED(SongChallengeMissionItem, _progressSlider, _progressText, _descriptionText, _visualState,
              OnStartButtonClick)

private:
    std::string difficulty_, slot_;
    SongChallengeController* challenge_ = nullptr;
};

}  // namespace game
