#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace engine {
class ProgressBar;
}

namespace game::quillarc {

class StarUI;
struct CollisionEvent;

// How many of the song's notes have hit glass, with a star at each threshold.
class ProgressBarScore final : public Listener {
public:
    engine::Ref<engine::ProgressBar> _progressValue;
    std::vector<engine::Ref<StarUI>> _stars;
    std::vector<float> thresholds{0.3f, 0.6f, 0.9f};
    DESCRIBED(ProgressBarScore, _progressValue, _stars, (thresholds, engine::Mark::Replaced))

private:
    void OnEnabled() override;
    void InitSongData(const SongDataRef& songData);
    void UpdateProgressBar(const CollisionEvent& collisionEvent);
    int _maxScore = 0, _currentScore = 0;
    std::vector<bool> _starActivated;
};

}  // namespace game::quillarc
