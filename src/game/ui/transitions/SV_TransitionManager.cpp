/*
 * Plays and ends transitions by handing each call to the view that the map holds for its id.
 */
#include "game/ui/transitions/SV_TransitionManager.h"

#include "engine/scene/Entity.h"

namespace game {

SV_TransitionView* SV_TransitionManager::Find(TransitionID id) const {
    const auto found = _transitions.find(id);
    return found == _transitions.end() ? nullptr : found->second.Get();
}
bool SV_TransitionManager::IsActive(TransitionID id) const {
    const SV_TransitionView* view = Find(id);
    return view && view->Owner().OwnActive();
}
engine::Task<> SV_TransitionManager::PlayTransitionAsync(TransitionID id) {
    // Without a view for the id the task ends at once, and nothing covers the screen.
    if (SV_TransitionView* view = Find(id)) co_await view->ShowAsync();
}
engine::Task<> SV_TransitionManager::EndTransitionAsync(TransitionID id) {
    if (SV_TransitionView* view = Find(id)) co_await view->HideAsync();
}

}  // namespace game
