#pragma once
#include "game/player/records/ProfileRecords.h"
#include "game/ui/views/SVView.h"

namespace game {

// Stands for the sheet of the phone, and offers its accounts.
class SignInSheet : public SVView {
public:
    void OnKeyBack() override { OnClose(); }
    void OnAfterHide() override;  // answers, so that what follows does not open over it
    void Choose(std::string id, std::string name);
    DESCRIBED(SignInSheet, Choose)

private:
    std::optional<AccountInfo> chosen_;
};

}  // namespace game
