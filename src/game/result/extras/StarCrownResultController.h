#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class RectBox;
class Timeline;
}  // namespace engine

namespace game {

class StarEffectResultController;

// A row of stars or of crowns above a score that counts up, for result layouts that animate by timeline.
class StarCrownResultController : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> listObjStar, listObjCrown;
    engine::Ref<engine::Entity> objStarDefault, objCrownDefault;  // the empty rows
    engine::Ref<engine::Timeline> objStar, objCrown;
    engine::Ref<StarEffectResultController> starEffect;
    engine::Ref<engine::Label> txtScore, txtHighScore;
    engine::Ref<engine::Entity> imgBestScore;
    engine::Ref<engine::RectBox> rectHighScore;  // holds the text with the older best

    void SetStarCrown(int stars);  // 4 to 6 are one to three crowns
    void RetryAnimation() { SetStarCrown(numberStarCrown); }
    void SetHideAnim() { running_ = StartStep(AnimStarCrown(0)); }
    void SetAnimScore(int score, bool isBestScore, int highScore) const;
    DESCRIBED(StarCrownResultController, listObjStar, listObjCrown, objStarDefault, objCrownDefault, objStar, objCrown,
              starEffect, txtScore, txtHighScore, imgBestScore, rectHighScore, SetStarCrown, RetryAnimation,
              SetHideAnim)

private:
    engine::Routine AnimStarCrown(int stars);
    int numberStarCrown = 0;
    engine::Started running_;
};

}  // namespace game
