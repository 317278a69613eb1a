#include "game/safemode/tabbyfray/story/DialogGroup.h"

namespace game::tabbyfray {

void DialogGroup::AddEvent(int index, const engine::Delegate<void()>& callback) {
    dialogs.at(static_cast<std::size_t>(index)).EndAction += callback;
}
void DialogGroup::AddEndEvent(const engine::Delegate<void()>& callback) {
    if (!dialogs.empty()) dialogs.back().EndAction += callback;
}
void DialogGroup::RemoveEndEvent(const engine::Delegate<void()>& callback) {
    if (!dialogs.empty()) dialogs.back().EndAction -= callback;
}

}  // namespace game::tabbyfray
