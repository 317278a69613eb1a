#pragma once
#include "engine/ui/Label.h"
#include "game/ui/views/SVView.h"

namespace game {

// A popup that sends a change to the profile server, one at a time.
class ProfileEditPopup : public SVView {
public:
    engine::Ref<engine::Label> _errorText;
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(ProfileEditPopup, _errorText)

protected:
    void ShowError(const std::string& error) const;
    // Closes once the server has accepted the change and the profile holds it.
    engine::Task<> Submit(std::string name, std::string avatarId);

private:
    bool _isProcessing = false;
};

}  // namespace game
