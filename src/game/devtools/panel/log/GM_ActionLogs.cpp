#include "game/devtools/panel/log/GM_ActionLogs.h"

#include "engine/input/Clipboard.h"
#include "engine/ui/Label.h"
#include "game/kit/actions/ActionSystem.h"

namespace game {

void GM_ActionLogs::OnEnabled() {
    if (actionLogs) actionLogs->text = ActionSystemLogs::CurrentLogs();
}

void GM_ActionLogs::CopyToClipboard() const { engine::SetClipboardText(ActionSystemLogs::CurrentLogs()); }

void GM_ActionLogs::ShowTestBox() const {
    if (testActionBox) testActionBox->SetActive(true);
}

}  // namespace game
