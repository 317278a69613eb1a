#include "game/home/older/AnimSwichTabControll.h"

#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/app/GameConst.h"
#include "game/home/HomeHelpers.h"
#include "game/home/older/StateSwichAnimControl.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

float HeightOf(const engine::Ref<engine::Entity>& object) { return object->Position().y; }

engine::Delegate<void()> EnablingGridOf(engine::Entity& object) {
    return {object, [&object] {
                if (auto* grid = object.Get<engine::GridLayout>()) grid->SetEnabled(true);
            }};
}

}  // namespace

void AnimSwichTabControll::OnCreated() {
    if (!scrollView && Owner().Parent()) scrollView = Owner().Parent()->Get<engine::ScrollView>();
}

void AnimSwichTabControll::OnFirstFrame() {
    if (tabtype == MergeSceneType::SOCIAL && objTest) objTest->SetLocalPosition({kSide, 0, 0});
}

void AnimSwichTabControll::Test() const { engine::MoveLocalXTo(*objTest, -kSide, duration).SetDelay(delayStep); }

void AnimSwichTabControll::Begin(Axis axis, bool leavesPlace) {
    StateSwichAnimControl& state = *StateSwichAnimControl::Instance();
    if (leavesPlace) activeInScene = state.activeInScene = false;
    switch_.End();
    for (engine::Tween& move : std::exchange(moves_, {})) move.Kill();
    if (scrollView) scrollView->Stop();
    running = (axis == Axis::X ? state.horizontalRunning : state.verticalRunning) = true;
}

// Sideways `value` is where they go, up and down how far.
engine::Routine AnimSwichTabControll::MoveAll(Axis axis, float value, bool backwards, float firstDelay) {
    std::erase_if(lObjAnim, [](const auto& object) { return !object; });
    for (std::size_t i = 0; i < lObjAnim.size(); ++i) {
        engine::Entity& object = *lObjAnim[backwards ? lObjAnim.size() - 1 - i : i];
        engine::Tween move = axis == Axis::X
                                 ? engine::MoveLocalXTo(object, value, duration)
                                 : engine::MoveLocalYTo(object, std::round(object.LocalPosition().y + value), duration);
        moves_.push_back(move.SetDelay(firstDelay + delayStep * static_cast<float>(i)));
    }
    co_await engine::Until([this] { return std::ranges::all_of(moves_, &engine::Tween::Done); });
}

void AnimSwichTabControll::Arrive(Axis axis, bool isInPlace, const engine::Delegate<void()>& callback) {
    StateSwichAnimControl& state = *StateSwichAnimControl::Instance();
    running = (axis == Axis::X ? state.horizontalRunning : state.verticalRunning) = false;
    if (!isInPlace) return;
    activeInScene = state.activeInScene = true;
    ShowIfSet(dragObj, true);
    if (callback) callback();
    finishActiveInScene();
}

void AnimSwichTabControll::AddVisibleChildren(bool allowsForPacks) {
    for (engine::Entity* child : Owner().Children()) {
        // An opened pack reaches into view from above the marker.
        const engine::RectBox* box = allowsForPacks ? engine::RectBox::Of(*child) : nullptr;
        const float allowance = box ? std::max(box->Height() - GameConst::ITEM_SIZE, 0.f) : 0;
        const float y = child->Position().y;
        if (child->Active() && HeightOf(objTop) > y - allowance && HeightOf(objBot) < y) lObjAnim.emplace_back(child);
    }
}

void AnimSwichTabControll::SortFromTop(std::size_t from) {
    if (tabtype == MergeSceneType::SONGLIST)
        std::ranges::stable_sort(std::span(lObjAnim).subspan(from), std::greater(), HeightOf);
}

void AnimSwichTabControll::SwitchSideways(float xNext, engine::Entity* tranParent, bool backwards) {
    if (xNext != 0) ShowIfSet(dragObj, false);
    Begin(Axis::X, xNext != 0 || backwards);
    switch_ = StartStep(MoveSideways(xNext, tranParent, backwards));
}

engine::Routine AnimSwichTabControll::MoveSideways(float xNext, engine::Ref<engine::Entity> tranParent,
                                                   bool backwards) {
    co_await engine::NextFrame();
    const bool comes = xNext == 0, rebuilds = lObjAnim.empty() || !comes;
    if (rebuilds) {
        lObjAnim = lObjAnimBase;
        AddVisibleChildren(tabtype == MergeSceneType::SONGLIST && !backwards);
        SortFromTop(lObjAnimBase.size());
    }
    if (comes && (backwards ? rebuilds : objTop->LocalPosition().x == 0)) {
        for (const auto& object : lObjAnim) TovHelpers::SetLocalX(*object, backwards ? -kSide : kSide);
        if (!backwards && tabtype == MergeSceneType::SOCIAL && objTest) objTest->SetLocalPosition(engine::Vec3(0));
    }
    if (tranParent) tranParent->SetLocalPosition(engine::Vec3(0));
    co_await MoveAll(Axis::X, xNext, backwards, (comes ? 0.15f : 0) + (backwards ? 0 : delayStep));
    Arrive(Axis::X, comes);
}

void AnimSwichTabControll::SwichAnimDown() {
    ShowIfSet(dragObj, false);
    Begin(Axis::Y, true);
    switch_ = StartStep(MoveDown());
}

engine::Routine AnimSwichTabControll::MoveDown() {
    co_await engine::NextFrame();
    lObjAnim.clear();
    std::ranges::copy_if(lObjAnimBase, std::back_inserter(lObjAnim), [](const auto& part) { return part->Active(); });
    AddVisibleChildren(false);
    SortFromTop(0);
    co_await MoveAll(Axis::Y, -GameConst::POS_DOWN_ANIM_SWICH, true, 0);
    Arrive(Axis::Y, false);
}

void AnimSwichTabControll::SwichAnimUP(engine::Delegate<void()> callbackChange) {
    ShowIfSet(dragObj, false);
    Begin(Axis::Y, true);
    switch_ = StartStep(MoveUp(std::move(callbackChange)));
}

engine::Routine AnimSwichTabControll::MoveUp(engine::Delegate<void()> callbackChange) {
    co_await engine::NextFrame();
    co_await MoveAll(Axis::Y, GameConst::POS_DOWN_ANIM_SWICH, false, delayStep);
    Arrive(Axis::Y, true, callbackChange);
}

void AnimSwichTabControll::TakePartsBelow() {
    if (!lObjAnim.empty()) return;
    std::ranges::copy_if(lObjAnimBase, std::back_inserter(lObjAnim),
                         [this](const auto& part) { return part->Active() && HeightOf(part) < HeightOf(objBot); });
}

void AnimSwichTabControll::AddFirstChildren(const engine::Entity& parent, std::size_t count) {
    for (std::size_t i = 0; i < std::min(count, parent.ChildCount()); ++i) {
        if (parent.Child(i).Active()) lObjAnim.emplace_back(parent.Child(i));
    }
}

void AnimSwichLeaderBoard::SwichAnimUP(engine::Delegate<void()> callbackChange) {
    if (lObjAnim.empty()) {
        TakePartsBelow();
        LogV2::Log("SwichAnimUP");
        AddFirstChildren(*parentContent, 4);
        callbackChange = EnablingGridOf(*parentContent);
    }
    AnimSwichChallenge::SwichAnimUP(std::move(callbackChange));
}

void AnimSwichLeaderBoard::SwichForceAnimUP() {
    lObjAnim.clear();
    SwichAnimUP({});
}

void AnimSwichSetting::SwichAnimUP(engine::Delegate<void()>) {
    if (lObjAnim.empty()) lObjAnim = lDefaultObj;
    AnimSwichChallenge::SwichAnimUP({});
}

void AnimSwichLvRanking::SwichAnimUP(engine::Delegate<void()>) {
    TakePartsBelow();
    AddFirstChildren(Owner(), 7);
    AnimSwichTabControll::SwichAnimUP(EnablingGridOf(Owner()));
}

void AnimSwichChallenge::SwichAnimDown() {
    if (animator) animator->SetTrigger("settinghidedown");
    AnimSwichTabControll::SwichAnimDown();
}

void AnimSwichChallenge::SwichAnimUP(engine::Delegate<void()> callbackChange) {
    TakePartsBelow();
    if (animator) animator->SetTrigger("settingshowup");
    AnimSwichTabControll::SwichAnimUP(std::move(callbackChange));
}

}  // namespace game
