#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/social/SocialHelpers.h"

namespace game {

class ProfilerControl_Aug2;

// The profile bar of the older menus, which opens and closes; the panels beside it make room (MoveObject). It belongs
// to the layout Op4.
class ProfileMenu_Aug2 final : public engine::Component {
public:
    engine::Ref<engine::Entity> bar, showArrowObj, hideArrowObj, loginObj, profilerObj;
    engine::Ref<engine::Image> avatar;
    engine::Ref<ProfilerControl_Aug2> profiler;
    bool hideProfile = true;

    void ProfileTap();
    void HideArrowTap();
    void OnSetFirst(bool needSet) {  // hidden, or not
        if (needSet != hideProfile) ProfileTap();
    }
    DESCRIBED(ProfileMenu_Aug2, bar, showArrowObj, hideArrowObj, loginObj, profilerObj, avatar, profiler, ProfileTap,
              HideArrowTap)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Slide();
    void Onfinish();
    void ShowPlayer();
    engine::Tween slide_;
    LatePicture picture_;
    MessageSubscriptions messages_;
};

}  // namespace game
