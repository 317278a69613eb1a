#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

Component::~Component() = default;
World& Component::GetWorld() const { return entity_->GetWorld(); }

void Component::SetEnabled(bool on) {
    if (enabled_ == on) return;
    enabled_ = on;
    if (created_) GetWorld().Settle(*this);
}

Started Component::Start(Routine routine) {
    if (Over() || !enabled_ || !entity_->Active()) {
        LogWarning("a routine of " + std::string(type_->name) + " was not started: it is not active");
        return {};
    }
    return TheRoutines().Start(routine.Release(), &runs_, RoutineLife::WhileActive);
}
Started Component::StartStep(Routine routine) {
    return TheRoutines().Start(routine.Release(), &runs_, RoutineLife::WhileAlive);
}
void Component::EndRoutines() { TheRoutines().EndAllOf(runs_, RoutineLife::WhileActive); }
CancelToken Component::LifeToken() {
    if (Over()) {
        const CancelSource gone;
        gone.Cancel();
        return gone.Token();
    }
    hasLifeToken_ = true;
    return GetWorld().lifeTokens_[this].Token();
}

}  // namespace engine
