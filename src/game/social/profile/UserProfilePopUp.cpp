#include "game/ui/views/SVView.h"

namespace game {

// The profile card as a popup.
class UserProfilePopUp : public SVView {
public:
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(UserProfilePopUp)
};

}  // namespace game
