#include "engine/input/Pointer.h"
#include "engine/motion/Sequence.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/tutorial/welcome/WayToPlay.h"

namespace game {

using namespace engine;

// Plays the first song at a touch on its object, after six seconds.
class OnboardingVideo : public Component, public IPointerDown {
public:
    DESCRIBED(OnboardingVideo)

private:
    void OnFirstFrame() override {
        constexpr double kWatching = 6;  // seconds
        AnalyticsHelper::LogOnBoarding("New Onboarding");
        After(kWatching, {*this, [this] { isCanPlay_ = true; }});
    }
    void OnPointerDown(const PointerEvent&) override {
        if (const SongPtr song = isCanPlay_ ? WayToPlay::FirstSong() : nullptr)
            way_.Press(*this, [song] { WayToPlay::Open(song, "DEFAULT"); });
    }
    WayToPlay way_{"onboardingVideo", WayToPlay::Reports::Everybody};
    bool isCanPlay_ = false;
};

}  // namespace game
