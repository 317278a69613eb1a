#pragma once
#include "game/ui/slides/AnimHorizontal.h"

namespace game {

class ObjectScenePrefab;

// The places between which panels slide.
struct TabAnchors {
    engine::Ref<engine::Entity> center, top, bot, left, right;
};

// One tab of the home screen. The PrefabLoader beside it brings its panel when that is first needed.
class LayoutSceneType : public engine::Component {
public:
    MergeSceneType mySceneType = MergeSceneType::NONE;
    int MyOrder = 0;  // among the tabs: higher ones lie to the right
    engine::Ref<AnimHorizontal> animScrollview;
    engine::Event<MergeSceneType> onLoadFailed;

    bool isInit() const { return static_cast<bool>(_objScenePrefab); }
    bool IsLoading() const { return loading_ && !loading_.Done(); }
    engine::Task<bool> InitPrefab();  // whether the panel is there
    // Each takes the order of a tab: the one that is seen, the one that leaves, the one that comes.
    void InitAnimStatus(int currentOrder, const TabAnchors& anchors);  // places the panel at once
    void SlideIn(int leavingOrder, const TabAnchors& anchors);         // loads it first, if need be
    void SlideOut(int comingOrder, const TabAnchors& anchors);
    void TriggerOpenEvent();  // as soon as the panel is there, unless it is closed first
    void TriggerCloseEvent();
    void ChangeAnimScrollview(engine::Ref<AnimHorizontal> newAnim) { animScrollview = std::move(newAnim); }
    DESCRIBED(LayoutSceneType, mySceneType)

private:
    bool Adopt(engine::Entity* panel);
    PosCache PlaceFor(int currentOrder) const;
    engine::Routine LoadAndPlace(int otherOrder, TabAnchors anchors, bool slidesIn);
    engine::Routine OpenWhenLoaded();

    engine::Ref<ObjectScenePrefab> _objScenePrefab;
    engine::Task<bool> loading_;
    engine::Started placing_, opening_;
};

}  // namespace game
