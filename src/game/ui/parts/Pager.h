#pragma once
#include "engine/base/events/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class ScrollView;
}

namespace game {

// Pages side by side, with dots. The pages are the active children of its scroll view's content; each is made as
// large as the view. See templates/kit/Pager.
class Pager : public engine::Component, public engine::IEndDrag {
public:
    engine::Ref<engine::Entity> dots;  // its first child is copied for each page
    float turnsAfter = 0;              // seconds; 0: only by a finger
    engine::Event<int> turned;

    int Count() const;
    int Page() const { return page_; }
    void TurnTo(int page);
    void JumpTo(int page);
    void Next() { TurnTo((page_ + 1) % std::max(1, Count())); }  // after the last, the first
    DESCRIBED(Pager, dots, turnsAfter, turned, TurnTo, JumpTo, Next)

private:
    void OnFrame() override;
    void OnEndDrag(const engine::PointerEvent& event) override;
    engine::ScrollView& View() const;
    float Width() const;
    void LayOut();
    void Choose(int page);
    void ShowDots() const;
    int page_ = 0, laidOut_ = -1;
    float rested_ = 0;
};

}  // namespace game
