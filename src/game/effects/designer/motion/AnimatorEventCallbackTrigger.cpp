/*
 * Runs the callbacks of an id, first those in the described table, then those added in code.
 */
#include "game/effects/designer/motion/AnimatorEventCallbackTrigger.h"

namespace game {

void AnimatorEventCallbackTrigger::ExecuteCallbacks(int id) const {
    for (std::size_t i = 0; i < _callbackTable.size(); ++i) {  // a callback may remove all of them
        if (_callbackTable[i].id == id) _callbackTable[i].called();
    }
    // Looked up after the table has run, so changes made by its callbacks count.
    if (const auto added = added_.find(id); added != added_.end()) added->second();
}

void AnimatorEventCallbackTrigger::UnsubscribeNonPersistentCallback(int id, const Callback& callback) {
    if (const auto added = added_.find(id); added != added_.end()) added->second -= callback;
}

}  // namespace game
