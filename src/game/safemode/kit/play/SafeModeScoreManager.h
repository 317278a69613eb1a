#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/play/SafeModeHitData.h"

namespace engine {
class Label;
}

namespace game::safemode {

class SafeModeGameplayCore;

// Adds the points of each hit.
class SafeModeScoreManager : public engine::Component {
public:
    int CurrentScore = 0;
    engine::Ref<engine::Label> scoreText;

    void OnNoteHit(const EventData& data);
    void AddScore(int points);
    void CaculateScore(SafeModeHitResult hitResult);
    static int PointsOf(SafeModeHitResult hitResult);
    DESCRIBED(SafeModeScoreManager, scoreText)

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void ShowScore() const;
    engine::Ref<SafeModeGameplayCore> GameplayCore;
};

}  // namespace game::safemode
