#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/screens/MergeSceneType.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

enum class PosCache : int { LEFT = 0, CENTER = 1, RIGHT = 2, TOP = 3, BOTTOM = 4 };
DESCRIBED_ENUM(PosCache, LEFT, CENTER, RIGHT, TOP, BOTTOM)

// The settings that sliding panels share.
class SlidingPanel : public engine::Component {
public:
    PosCache posCacheType = PosCache::CENTER;  // where it is
    engine::Ref<engine::Entity> objActive;     // hidden while it is out of view
    float duration = 0.25f, delayStep = 0.03f;
    engine::Ref<engine::Entity> centerPos, rightPos, leftPos, topPos, bottomPos;
    PosCache swichType = PosCache::RIGHT, posNextType = PosCache::RIGHT;  // the side it toggles to
    std::vector<engine::Ref<engine::Entity>> lBaseTrans;                  // further objects that slide with the rows
    DESCRIBED(SlidingPanel, posCacheType, objActive, duration, delayStep, centerPos, rightPos, leftPos, topPos,
              bottomPos, swichType, lBaseTrans)
};

// A panel that slides sideways between three anchors, each row (a direct child) a little after the one above.
// It only ever shifts its rows and takes that back, so their owners may move, add and hide them at any time.
class AnimHorizontal : public SlidingPanel {
public:
    engine::Ref<engine::ScrollView> scrollView;  // stopped before each slide
    float distanDown = 1500, timeAnim = 0.25f;
    std::vector<engine::Ref<engine::Entity>> baseUpdown;  // what moves when the panel drops
    MergeSceneType tabType = MergeSceneType::NONE;
    bool activeInScene = false;  // it is in view and has settled
    engine::Event<> onDropSettled;

    void init(PosCache defaultPos);  // at once
    void SwitchTo(PosCache posType);
    void SwitchTo() { Slide(GetNext()); }
    PosCache GetNext();
    void SwitchDown(bool down);
    void SetDefaltPos(bool down) const;
    void SetTarget(engine::Entity& target) { objActive = target; }
    void SetActiveTarget(engine::Entity& target, engine::Entity& tab);
    MergeSceneType GetTabType() const { return tabType; }
    bool IsSliding() const { return isSliding_; }

    DESCRIBED(AnimHorizontal, scrollView, distanDown, timeAnim, baseUpdown, tabType)

private:
    struct Row {
        engine::Ref<engine::Entity> object;
        float shift = 0;  // how far it is from its own place, in units of the world
        engine::Tween tween = {};
    };
    void OnCreated() override;
    void Slide(PosCache to);
    engine::Routine MoveRows(PosCache to);
    void Arrive();
    void ReleaseRows();
    void CollectRows(PosCache at);
    float ShiftOf(PosCache position) const;
    static void Shift(Row& row, float shift);

    std::vector<Row> rows_;  // the highest first
    engine::Started slide_;
    bool isSliding_ = false;
};

// Has the settings of a panel that would slide up and down, and stands still.
class AnimVertical : public SlidingPanel {
    DESCRIBED(AnimVertical)
};

}  // namespace game
