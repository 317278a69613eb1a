#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class SongChallengeProgressMark;

// The bar of a session's stars, with a mark for each group of songs.
class SongChallengeProgressUI : public engine::Component {
public:
    engine::Ref<engine::Entity> _progressMarkContainer, _mileStonePrefab;
    engine::Ref<engine::ProgressBar> _progressSlider;
    engine::Ref<engine::Label> total;
    float _sliderEffectTime = 0.5f;

    // With a previous total the bar shows that one until PlayProgressEffect is called.
    void Init(std::vector<int> milestones, int stars, std::optional<int> previousStars = {});
    void PlayProgressEffect();
    DESCRIBED(SongChallengeProgressUI, _progressMarkContainer, _mileStonePrefab, _progressSlider, total,
              _sliderEffectTime)

private:
    float ShareOf(int stars) const;
    void ShowTotal(int stars) const;
    std::vector<int> milestones_;
    std::vector<engine::Ref<SongChallengeProgressMark>> marks_;
    int stars_ = 0;
};

}  // namespace game
