/*
 * Both buttons share one handler, so ClosePopup doesn't learn which was pressed.
 */
#include "game/safemode/vellotap/popups/ConfirmPopup.h"

namespace game::vellotap {

void ConfirmPopup::OnFirstFrame() {
    for (const auto& button : {btnConfirm, btnCancel}) button->clicked += {this, &ConfirmPopup::ClosePopup};
}

}  // namespace game::vellotap
