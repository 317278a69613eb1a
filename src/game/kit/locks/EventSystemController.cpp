#include "game/kit/locks/EventSystemController.h"

#include "engine/input/Input.h"
#include "engine/input/PointerModule.h"
#include "engine/input/Pointers.h"

namespace game {
namespace {

// Holds touches back while there is a lock.
class InterceptInputModule : public engine::PointerModule {
    bool HoldsTouches() const override { return EventSystemController::Instance().IsLocked(); }
    void Process() override {
        EventSystemController& controller = EventSystemController::Instance();
        if (!controller.IsLocked()) return PointerModule::Process();
        const bool pressed = std::ranges::any_of(engine::TheInput().Touches(), [](const engine::Touch& touch) {
            return touch.phase == engine::TouchPhase::Began;
        });
        if (!pressed) return;
        for (const EventSystemController::Action& action : controller.InterceptActions()) action();
    }
};

}  // namespace

void EventSystemController::OnInstantiate() {
    engine::ThePointers().SetModule(std::make_unique<InterceptInputModule>());
}

std::vector<EventSystemController::Lock>::iterator EventSystemController::Find(const engine::Object& locker) {
    return std::ranges::find_if(locks_, [&](const Lock& lock) { return lock.locker == &locker; });
}

void EventSystemController::AddEventSystemLocker(const engine::Object& locker, Action interceptAction) {
    if (Find(locker) == locks_.end()) locks_.push_back({&locker, std::move(interceptAction)});
}
void EventSystemController::RemoveEventSystemLocker(const engine::Object& locker) {
    const auto lock = Find(locker);
    if (lock != locks_.end()) locks_.erase(lock);
}
void EventSystemController::RemoveLockerAction(const engine::Object& locker) {
    const auto lock = Find(locker);
    if (lock != locks_.end()) lock->interceptAction = nullptr;
}

bool EventSystemController::IsLocked() {
    std::erase_if(locks_, [](const Lock& lock) { return !lock.locker; });
    return !locks_.empty();
}

std::vector<EventSystemController::Action> EventSystemController::InterceptActions() const {
    std::vector<Action> actions;
    for (const Lock& lock : locks_) {
        if (lock.interceptAction) actions.push_back(lock.interceptAction);
    }
    return actions;
}

}  // namespace game
