#pragma once
#include "game/player/records/ProfileRecords.h"
#include "game/ui/views/SVView.h"

namespace game {

// Stands in for the phone's own sheet for signing in, and offers two sample accounts.
class SignInSheet : public SVView {
public:
    void OnKeyBack() override { OnClose(); }
    void OnAfterHide() override;  // signs in only now, so that no popup of the sign-in opens over this sheet
    void Choose(std::string id, std::string name);
    DESCRIBED(SignInSheet, Choose)

private:
    std::optional<AccountInfo> chosen_;
};

}  // namespace game
