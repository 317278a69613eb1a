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
    if (over_ || !enabled_ || !entity_->Active()) {
        LogWarning("a routine of " + std::string(type_->name) + " was not started: it is not active");
        return {};
    }
    return GetWorld().routines.Start(std::move(routine), this, RoutineLife::WhileActive);
}
Started Component::StartStep(Routine routine) {
    if (over_) return {};
    return GetWorld().routines.Start(std::move(routine), this, RoutineLife::WhileAlive);
}
void Component::EndRoutines() { GetWorld().routines.EndAllOf(*this, RoutineLife::WhileActive); }

}  // namespace engine
