#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/screens/MergeSceneType.h"

namespace engine {
class Animator;
class ScrollView;
}  // namespace engine

namespace game {

// Slides the visible children of an older tab, one after the other: sideways, or down and up again.
class AnimSwichTabControll : public engine::Component {
public:
    static constexpr float kSide = 1300;

    engine::Ref<engine::ScrollView> scrollView;  // none: that of its parent
    engine::Ref<engine::Entity> objTop, objBot;  // what lies between their heights is visible
    float duration = 0.25f, delayStep = 0.03f;
    MergeSceneType tabtype = MergeSceneType::NONE;
    engine::Ref<engine::Entity> objTest;                    // of the social tab: waits beside the screen
    engine::Ref<engine::Entity> dragObj;                    // hidden until the tab is in place
    std::vector<engine::Ref<engine::Entity>> lObjAnimBase;  // always take part
    engine::Event<> finishActiveInScene, finishUnactiveOutScene;
    bool activeInScene = false, running = false;

    // To the x `xNext`: 0 brings the tab in. The first is for a move to a later tab, the second to an earlier one.
    void SwichAnim(float xNext, engine::Entity* tranParent) { SwitchSideways(xNext, tranParent, false); }
    void SwichAnimRight(float xNext, engine::Entity* tranParent) { SwitchSideways(xNext, tranParent, true); }
    virtual void SwichAnimDown();
    virtual void SwichAnimUP(engine::Delegate<void()> callbackChange);  // brings back what went down
    void OpenSetting() { SwichAnimDown(); }
    void Test() const;
    engine::Entity* GetDragObj() const { return dragObj.Get(); }
    MergeSceneType GetTabType() const { return tabtype; }

    DESCRIBED(AnimSwichTabControll, scrollView, objTop, objBot, duration, delayStep, tabtype, objTest, dragObj,
              lObjAnimBase, OpenSetting, Test)

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void TakePartsBelow();  // of lObjAnimBase, in place of an empty list
    void AddFirstChildren(const engine::Entity& parent, std::size_t count);
    std::vector<engine::Ref<engine::Entity>> lObjAnim;

private:
    enum class Axis : bool { X, Y };
    void Begin(Axis axis, bool leavesPlace);
    void SwitchSideways(float xNext, engine::Entity* tranParent, bool backwards);
    engine::Routine MoveSideways(float xNext, engine::Ref<engine::Entity> tranParent, bool backwards);
    engine::Routine MoveDown();
    engine::Routine MoveUp(engine::Delegate<void()> callbackChange);
    void AddVisibleChildren(bool allowsForPacks);
    void SortFromTop(std::size_t from);
    engine::Routine MoveAll(Axis axis, float value, bool backwards, float firstDelay);
    void Arrive(Axis axis, bool isInPlace, const engine::Delegate<void()>& callback = {});

    std::vector<engine::Tween> moves_;
    engine::Started switch_;
};

// An overlay whose animator is told, too, when it comes and goes.
class AnimSwichChallenge : public AnimSwichTabControll {
public:
    engine::Ref<engine::Animator> animator;

    void SwichAnimDown() override;
    void SwichAnimUP(engine::Delegate<void()> callbackChange) override;
    DESCRIBED(AnimSwichChallenge, animator)
};

class AnimSwichLeaderBoard : public AnimSwichChallenge {
public:
    engine::Ref<engine::Entity> parentContent;  // of the board's rows

    void SwichAnimUP(engine::Delegate<void()> callbackChange) override;
    void SwichForceAnimUP();
    DESCRIBED(AnimSwichLeaderBoard, parentContent, SwichForceAnimUP)
};

class AnimSwichSetting : public AnimSwichChallenge {
public:
    std::vector<engine::Ref<engine::Entity>> lDefaultObj;

    void SwichAnimUP(engine::Delegate<void()> callbackChange) override;
    DESCRIBED(AnimSwichSetting, lDefaultObj)
};

class AnimSwichLvRanking : public AnimSwichTabControll {
public:
    void SwichAnimUP(engine::Delegate<void()> callbackChange) override;
    DESCRIBED(AnimSwichLvRanking)
};

}  // namespace game
