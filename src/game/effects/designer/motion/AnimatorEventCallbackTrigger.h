#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace game {

struct AnimatorCallback {
    int id = 0;
    engine::Event<> called;
    DESCRIBED(AnimatorCallback, id, called)
};

// Passes the numbered events of an animation on.
class AnimatorEventCallbackTrigger : public engine::Component {
public:
    using Callback = engine::Delegate<void()>;
    void ExecuteCallbacks(int id) const;
    void SubscribeNonPersistentCallback(int id, const Callback& callback) { added_[id] += callback; }
    void UnsubscribeNonPersistentCallback(int id, const Callback& callback);
    void RemoveAllNonPersistentCallbacks() {  // also those that the scene's data has set, for every id
        _callbackTable.clear();
        added_.clear();
    }
    DESCRIBED(AnimatorEventCallbackTrigger, _callbackTable, ExecuteCallbacks)

private:
    std::vector<AnimatorCallback> _callbackTable;
    std::map<int, engine::Event<>> added_;
};

}  // namespace game
