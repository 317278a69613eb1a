/*
 * Small helpers for moving around the home screen, which mostly announce messages and leave the
 * move to whoever listens.
 */
#include "game/home/HomeHelpers.h"

#include "engine/base/text/Text.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/NavigateData.h"

namespace game {

void AskToQuit() {
    SceneManager::QuitGame();
    AnalyticsHelper::LogNormalAnalytic("ExitGame_Popup_Show", "", "");
}

void GoToTab(MergeSceneType tab) {
    ScenePopupTracking::StoreCurrentScene(engine::KeyToText(tab));
    MessageBus::Announce({MessageBusType::SetSceneType, tab});
}

void OpenOnTab(MergeSceneType tab, MessageBusType page, const std::string& id) {
    // Page and id are copied, since this may run after the call has returned.
    const auto open = [page, id] { MessageBus::Announce({page, id}); };
    // On the right tab the page opens at once; otherwise the opening travels along with the
    // navigation request.
    if (ConfigManager::Instance().CurrentSceneType() == tab) open();
    else MessageBus::Announce({MessageBusType::OnMergeSceneNavigate, NavigateData{tab, {}, open}});
}

std::string WithCapital(std::string_view text) {
    // "home" becomes "Home"; empty text stays empty.
    return text.empty() ? "" : engine::ToUpper(engine::TextPart(text, 0, 1)) + engine::TextPart(text, 1);
}

}  // namespace game
