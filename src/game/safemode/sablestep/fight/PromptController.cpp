#include "game/safemode/sablestep/fight/PromptController.h"

namespace game::sablestep {

void PromptController::Show(const engine::Ref<engine::Entity>& prompt, int spot) {
    Start(Leave(engine::Copy(*prompt, promptSpots.at(static_cast<std::size_t>(spot)).Get())));
}
engine::Routine PromptController::Leave(engine::Ref<engine::Entity> prompt) {
    co_await engine::Seconds(1);
    if (prompt) engine::Destroy(*prompt);
}

}  // namespace game::sablestep
