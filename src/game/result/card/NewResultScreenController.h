#pragma once
#include "engine/scene/Component.h"
#include "game/result/card/SongAccuracyTextUI.h"

namespace game {

class SongCoverController;
class SongPointController;
class StarAndCrownController;

// The result card that counts the four judgements (templates/result/JudgementCard). The result scene uses only its
// new-record frame, and leaves the rest to HomeUISongResultCardView.
class NewResultScreenController : public engine::Component {
public:
    engine::Ref<SongCoverController> _songCoverController;
    engine::Ref<SongPointController> _songPointController;
    engine::Ref<StarAndCrownController> _starAndCrowController;
    engine::Ref<engine::Component> _newResultScrollAnim;
    engine::Ref<engine::Entity> _newRecordFrame, _newRecordGO;
    float _eachStarAnimTime = 0.2f, _eachTextAnimTime = 1, _badgeAnimTime = 0.5f;
    engine::Event<> OnAnimationCompelete;

    void UpdateInfo() const;
    void Activate();  // plays the animation, once
    void SetIsNewHighScore(bool isNewHigh);
    void PlayNewRecordEffect() const;
    void SetActivePointType(SongAccuracyTextUI::PointType type, bool isActive) const;
    DESCRIBED(NewResultScreenController, _songCoverController, _songPointController, _starAndCrowController,
              _newResultScrollAnim, _newRecordFrame, _newRecordGO, _eachStarAnimTime, _eachTextAnimTime, _badgeAnimTime,
              OnAnimationCompelete, UpdateInfo, Activate, SetIsNewHighScore)

private:
    void OnDisabled() override;
    engine::Routine PlayAnimation();

    engine::Started animation_;
    bool isNewHighScore_ = false, animationFinished_ = false;
};

}  // namespace game
