#include "game/ui/popups/Dialog.h"

namespace game {

void Dialog::OnKeyBack() { OnClose(); }

}  // namespace game
