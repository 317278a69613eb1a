#pragma once
#include "game/legacy/play/tiles/NoteBase.h"

namespace game {

class SpriteNumberItem;

// A tile that is held: it fills as the field passes under the finger, and brings further points once it is full.
class NoteMultiSyncOp3 : public NoteBase {
public:
    engine::Ref<engine::SpriteRenderer> tailSprite;  // the filling
    engine::Ref<engine::Entity> effectMulti;         // a light at the upper end of the filling
    engine::Ref<engine::Entity> lbScoreLabel;
    std::vector<engine::Ref<SpriteNumberItem>> LUISriteNum;  // tens and units

    void Setup(const NotePtr& note, const NotePlace& place) override;
    void Press(const TouchCover& touch, int mode, engine::Camera& cam) override;
    void Rest() override;
    float GetDistanceAcceptPass() const override { return 700; }

    void OnShowUIWhenPress(float touchY);  // it begins to fill, up to the finger
    void OnKeepTouchEnd();
    void ForceCut(float newHeight);
    bool IsMoveCompleted() const { return isMoveComplete_; }
    bool IsHeld() const { return isActive_; }

    DESCRIBED(NoteMultiSyncOp3, tailSprite, effectMulti, lbScoreLabel, LUISriteNum)

private:
    void OnLateFrame() override;  // once the camera has moved
    void SetHeight(int newHeight);
    void ActiveTouchUI();
    void OnReleaseTouch();
    void SetTextNumScore(int points);

    engine::Ref<engine::Camera> myCam_;  // while it is held
    float cacheYHeight_ = 0;
    bool isActive_ = false, isActiveAuto_ = false, isMoveComplete_ = false;
};

}  // namespace game
