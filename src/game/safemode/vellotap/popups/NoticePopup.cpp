/*
 * Looks for signs of a lost connection in the label's own text, asks for the intro scene if it
 * finds one, and closes either way.
 */
#include "game/safemode/vellotap/popups/NoticePopup.h"

#include "game/safemode/vellotap/popups/UISupport.h"

namespace game::vellotap {

void NoticePopup::OnCloseSub() {
    for (const std::string_view lost : {"Disconnected From Server", "[Connection Error]"}) {
        if (lbMessage->text.find(lost) == std::string::npos) continue;
        UISupport::LoadScene("vellotap/SafeMode_Vellotap_Intro");
        // One match is enough; a message with both texts must not ask for the scene twice.
        break;
    }
    Close();
}

}  // namespace game::vellotap
