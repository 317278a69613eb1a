/*
 * Chooses between the like block and the sign-in block by comparing a count in the preferences
 * with fanpageClick. ResetUI chooses anew on enabling, at the two messages and after each tap on
 * the like button.
 */
#include "game/legacy/menus/profile/OnoffProfilerForOP3.h"

#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/home/HomeHelpers.h"
#include "game/legacy/menus/OlderLayout.h"
#include "platform/browser/Browser.h"

namespace game {

void OnoffProfilerForOP3::OnEnabled() {
    for (const auto type : {MessageBusType::FinishSyncLevelRanking, MessageBusType::FacebookLoginFailed}) {
        messages_.Add(type, {*this, [this](const Message&) { ResetUI(); }});
    }
    ResetUI();
}

void OnoffProfilerForOP3::ResetUI() const {
    if (OlderLayout() == ABSceneThemesAug2::Op4) return ShowIfSet(loginObj, false);
    // With fanpageClick at 1, the default of -1 asks for a like; one tap makes the count 1, and
    // the sign-in shows instead.
    const bool asksForLike =
        engine::ThePreferences().Int(LIKE_FANPAGE, -1) < ConfigManager::Instance().GameConfigs().fanpageClick;
    ShowIfSet(loginObjWithFanpage, asksForLike);
    ShowIfSet(loginObj, !asksForLike);
}

void OnoffProfilerForOP3::LikeFanPage() const {
    // max lifts -1 to 0, so that the first tap stores 1.
    engine::ThePreferences().SetInt(LIKE_FANPAGE, std::max(engine::ThePreferences().Int(LIKE_FANPAGE, -1), 0) + 1);
    engine::ThePreferences().Save();
    platform::OpenUrl(ConfigManager::Instance().GameConfigsFrb().FAN_PAGE_URL);
    ResetUI();
}

}  // namespace game
