#include "game/home/widgets/LayoutHelpers.h"

#include "engine/draw/Screen.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

namespace {

constexpr float kWheelStep = 100;  // pixels

float ScreenRatio() { return engine::TheScreen().Size().x / engine::TheScreen().Size().y; }

}  // namespace

void ScaleObjectByScreen::Init() {
    if (ScreenRatio() <= 9 / 16.f) Owner().SetLocalScale(vec_9_18);
}

void ScaleObjectByScreen::InitFullScale() {
    for (const auto& [ratio, scale] :
         {std::pair(9 / 18.f, vec_9_18), {3 / 4.f, vec_3_4}, {2 / 3.f, vec_2_3}, {9 / 19.f, vec_9_19}}) {
        if (std::abs(ratio / ScreenRatio() - 1) <= 0.01f) return Owner().SetLocalScale(scale);
    }
    Owner().SetLocalScale(vec_9_16);
}

void ScrollViewHint::OnEnabled() { Listen(*scroll, scroll->moved, {this, &ScrollViewHint::OnScrolled}); }

void ScrollViewHint::OnScrolled(engine::Vec2) {
    const std::string state = scroll->Part().y >= 0.9f ? "hide" : "show";
    if (std::exchange(curr_state, state) != state) anmtor->SetTrigger(state);
}

void AutoScroll::OnFrame() {
    const engine::Vec2 along = scrollView->vertical ? engine::Vec2(0, 1) : engine::Vec2(1, 0);
    scrollView->ScrollTo(
        glm::clamp(scrollView->Scroll() + along * scrollSpeed * kWheelStep, engine::Vec2(0), scrollView->Room()));
}

engine::Routine DelayShowObject::PlayLater() {
    if (!focusAnm) focusAnm = Owner().Get<engine::Animator>();
    if (!focusAnm) co_return;
    focusAnm->SetEnabled(false);
    co_await engine::Seconds(time_delay);
    DelayShowTime();
}

void DelayShowObject::DelayShowTime() const {
    if (focusAnm) focusAnm->SetEnabled(true);
}

void AlignChildrenLeft::AlignLeft() const {
    for (const engine::Entity* child : Owner().Children()) {
        if (engine::RectBox* box = engine::RectBox::Of(*child))
            box->SetAnchoredPosition({leftOffset, box->AnchoredPosition().y});
    }
}

void MyContent::RefreshUI() const {
    float size = 0;
    for (engine::Entity* child : Owner().Children()) {
        if (!child->Active()) continue;
        const float height = engine::RectBox::Need(*child).Height();
        child->SetLocalPosition({child->LocalPosition().x, -(size + height / 2), 0});
        size += height + static_cast<float>(padding);
    }
    if (rectContent) engine::RectBox::Need(*rectContent).SetHeight(size);
}

}  // namespace game
