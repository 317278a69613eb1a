#include "game/liveops/challenge/SongChallengeProgressUI.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/liveops/challenge/SongChallengeProgressMark.h"

namespace game {

void SongChallengeProgressUI::Init(std::vector<int> milestones, int stars, std::optional<int> previousStars) {
    std::erase_if(milestones, [](int value) { return value <= 0; });
    milestones_ = std::move(milestones);
    stars_ = stars;
    for (const auto& mark : std::exchange(marks_, {})) engine::Destroy(mark->Owner());
    for (const int value : milestones_) {
        engine::Entity& mark = engine::Copy(*_mileStonePrefab, _progressMarkContainer.Get());
        engine::RectBox::Need(mark).SetAnchors({ShareOf(value), 0.5f}, {ShareOf(value), 0.5f});
        if (stars >= value)
            AnalyticsHelper::LogNormalAnalytic("song_challenge", "milestone_unlock",
                                               engine::Format("milestone {0}", marks_.size()));
        marks_.emplace_back(mark.Get<SongChallengeProgressMark>());
    }
    _progressSlider->Set(ShareOf(previousStars.value_or(stars)));
    ShowTotal(previousStars.value_or(stars));
}

void SongChallengeProgressUI::PlayProgressEffect() {
    _progressSlider->SlideTo(ShareOf(stars_), _sliderEffectTime);
    ShowTotal(stars_);
}

float SongChallengeProgressUI::ShareOf(int stars) const {
    return std::min(
        1.f, static_cast<float>(stars) / static_cast<float>(milestones_.empty() ? 1 : std::ranges::max(milestones_)));
}

void SongChallengeProgressUI::ShowTotal(int stars) const {
    total->text = engine::Format("<sprite name=star> {0}", stars);
    for (std::size_t i = 0; i < marks_.size(); ++i) marks_[i]->Init(milestones_[i], stars >= milestones_[i]);
}

}  // namespace game
