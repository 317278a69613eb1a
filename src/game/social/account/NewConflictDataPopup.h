#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/player/records/CloudResults.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/views/SVView.h"

namespace game {

// Asks which profile to keep: the backend's or the device's. Its data is a ConflictDataHandle.
class NewConflictDataPopup : public SVView {
public:
    struct Side {
        engine::Ref<engine::Image> avatar;
        engine::Ref<engine::Label> userName, level, songs, star, crown, coin, ruby;
        DESCRIBED(Side, avatar, userName, level, songs, star, crown, coin, ruby)
    };
    Side server, local;
    // The two profiles, or the question whether to give up the backend's.
    engine::Ref<engine::Entity> choice, confirmNo;

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override;
    void OnClose() override;  // closing without a choice undoes the sign-in
    void OnYesBtnTap() { Choose(true); }
    void OnNoBtnTap() const { ShowConfirmation(true); }
    void OnReturnConflictData() const { ShowConfirmation(false); }
    void OnUsingLocaldata() { Choose(false); }
    DESCRIBED(NewConflictDataPopup, server, local, choice, confirmNo, OnYesBtnTap, OnNoBtnTap, OnReturnConflictData,
              OnUsingLocaldata)

private:
    void ShowConfirmation(bool isShown) const;
    void Choose(bool isServer);

    std::optional<ConflictDataHandle> dataServer;  // empty once the player has chosen
    LatePicture serverPicture_, localPicture_;
};

}  // namespace game
