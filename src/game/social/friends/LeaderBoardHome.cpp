#include "game/social/friends/LeaderBoardHome.h"

#include "game/kit/bus/Message.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/social/account/SignIn.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void LeaderBoardHome::OnEnabled() {
    for (const auto type : {MessageBusType::FinishSyncLevelRanking, MessageBusType::FailSyncLevelRanking,
                            MessageBusType::FacebookLoginFailed}) {
        messages_.Add(type, {*this, [this](const Message&) { EndWaiting(); }});
    }
    EndWaiting();
}

void LeaderBoardHome::SetActive() const {
    SetActiveIfNotNull(login, true);
    SetActiveIfNotNull(data, false);
}

void LeaderBoardHome::OnLoginClick() {
    if (isLogingFB) return;
    isLogingFB = DeviceUtils::HasInternet();  // without a network no sign-in begins, and no message ends it
    SetActiveIfNotNull(login, !isLogingFB);
    SetActiveIfNotNull(watingAnim, isLogingFB);
    SignIn::Begin("home");
}

void LeaderBoardHome::EndWaiting() {
    isLogingFB = false;
    SetActiveIfNotNull(watingAnim, false);
    SetActive();
}

}  // namespace game
