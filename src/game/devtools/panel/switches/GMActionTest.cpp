#include "game/devtools/panel/switches/GMActionTest.h"

#include "engine/ui/widgets/TextField.h"
#include "game/kit/actions/ActionSystem.h"

namespace game {

void GMActionTest::OnRun() const {
    if (input && !input->Text().empty()) ActionSystem::ExecuteAction(input->Text());
}

}  // namespace game
