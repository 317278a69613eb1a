#pragma once
#include "engine/ui/Image.h"
#include "game/social/SocialHelpers.h"

namespace game {

// A cell of the avatar picker.
class AvatarSelectItem : public engine::Component {
public:
    engine::Ref<engine::Image> avatar;
    engine::Ref<engine::Entity> check, lockedOverlay, highlight;
    engine::Event<AvatarSelectItem&> OnClick;
    std::string AvatarId;
    bool IsLocked = false;  // until a video was watched

    void RefreshUI(bool isSelected);
    void Click();
    DESCRIBED(AvatarSelectItem, avatar, check, lockedOverlay, highlight, Click)

private:
    LatePicture picture_;
    std::string shown_;
};

}  // namespace game
