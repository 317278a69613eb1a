/*
 * Opens and closes the profile bar by scaling its height. ProfileTap flips hideProfile, starts the
 * slide and announces the new state with OnMoveMenu; when the slide ends, Onfinish shows the arrow
 * and the content that fit the state. A CanMoveMenu message is answered with the present state,
 * and the bar stays where it is.
 */
#include "game/legacy/menus/profile/ProfileMenu_Aug2.h"

#include "engine/motion/TweenValue.h"
#include "game/home/HomeHelpers.h"
#include "game/legacy/menus/profile/ProfilerControl_Aug2.h"
#include "game/player/PlayerDataModel.h"

namespace game {
namespace {
constexpr float kSeconds = 0.25f;
}

void ProfileMenu_Aug2::OnEnabled() {
    for (const auto type : {MessageBusType::FinishSyncLevelRanking, MessageBusType::FacebookLoginFailed}) {
        messages_.Add(type, {*this, [this](const Message&) { ShowPlayer(); }});
    }
    messages_.Add(MessageBusType::CanMoveMenu,
                  {*this, [this](const Message&) { MessageBus::Announce({MessageBusType::OnMoveMenu, hideProfile}); }});
    hideProfile = true;
    bar->SetLocalScale({1, 0, 1});
    // The bar was closed at once, without a tween, so nothing else would call this.
    Onfinish();
}

void ProfileMenu_Aug2::ProfileTap() {
    hideProfile = !hideProfile;
    Slide();
    MessageBus::Announce({MessageBusType::OnMoveMenu, hideProfile});
}
void ProfileMenu_Aug2::HideArrowTap() {
    if (!hideProfile) ProfileTap();
}

void ProfileMenu_Aug2::Slide() {
    // Arrows and content stay hidden during the slide, and Onfinish brings back the right ones.
    for (const auto& part : {showArrowObj, hideArrowObj, loginObj, profilerObj}) ShowIfSet(part, false);
    // A tap in mid-slide must not leave two tweens scaling the bar.
    slide_.Kill();
    slide_ =
        engine::ScaleTo(*bar, {1, hideProfile ? 0 : 1, 1}, kSeconds).OnComplete({this, &ProfileMenu_Aug2::Onfinish});
}
void ProfileMenu_Aug2::Onfinish() {
    ShowIfSet(showArrowObj, hideProfile);
    ShowIfSet(hideArrowObj, !hideProfile);
    ShowPlayer();
}

void ProfileMenu_Aug2::ShowPlayer() {
    ShowIfSet(loginObj, !hideProfile && !IsSignedIn());
    ShowIfSet(profilerObj, !hideProfile && IsSignedIn());
    // Name, rank and picture are loaded just when they can be seen.
    if (hideProfile || !IsSignedIn()) return;
    profiler->LoadInfo();
    picture_.ShowAccount(avatar, TheProfile().facebook_id);
}

}  // namespace game
