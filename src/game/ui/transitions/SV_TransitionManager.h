/*
 * Keeps the transition views by id and answers the calls of ITransitionManager through Find, which
 * gives null for an id without a view.
 */
#pragma once
#include "game/ui/transitions/SV_TransitionView.h"

namespace game {

class SV_TransitionManager : public engine::Component, public ITransitionManager {
public:
    std::map<TransitionID, engine::Ref<SV_TransitionView>> _transitions;

    using ITransitionManager::PlayTransitionAsync;
    // Declaring this alone would hide the overload that takes data, hence the using above.
    engine::Task<> PlayTransitionAsync(TransitionID id) override;
    engine::Task<> EndTransitionAsync(TransitionID id) override;
    bool IsActive(TransitionID id) const override;
    ITransitionView* ResolveView(TransitionID id) const override { return Find(id); }
    DESCRIBED(SV_TransitionManager, _transitions)

private:
    SV_TransitionView* Find(TransitionID id) const;
};

}  // namespace game
