#include "game/liveops/challenge/EventChallenge.h"

#include "engine/scene/Entity.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"

namespace game {

void EventChallengeViewBase::Open() {
    Owner().SetActive(true);
    OnOpen();
}

void EventChallengeViewBase::Close() {
    Owner().SetActive(false);
    OnClose();
}

bool EventChallengeHelper::AvailableChallenge() { return Singleton::FeatureConfig().SongChallengeConfig.IsEnabled(); }

}  // namespace game
