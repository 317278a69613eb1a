#pragma once
#include "engine/base/types/Ref.h"
#include "game/kit/singletons/SingletonBase.h"

namespace game {

// Keeps touches from reaching anything while something runs that must not be disturbed. Whoever locks is the key: it
// locks once, however often it says so, and several lock apart from each other. A component's lock ends with it.
//
//     EventSystemController::Instance().AddEventSystemLocker(*this, [this] { FinishAtOnce(); });
class EventSystemController : public SingletonBase<EventSystemController> {
public:
    using Action = std::function<void()>;

    // `interceptAction` runs when the player presses meanwhile.
    void AddEventSystemLocker(const engine::Object& locker, Action interceptAction = {});
    void RemoveEventSystemLocker(const engine::Object& locker);
    void RemoveLockerAction(const engine::Object& locker);  // it stays locked
    bool IsLocked();
    std::vector<Action> InterceptActions() const;

private:
    struct Lock {
        engine::Ref<const engine::Object> locker;
        Action interceptAction;
    };
    std::vector<Lock>::iterator Find(const engine::Object& locker);
    void OnInstantiate() override;
    std::vector<Lock> locks_;
};

}  // namespace game
