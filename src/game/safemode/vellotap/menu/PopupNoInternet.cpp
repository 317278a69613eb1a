#include "game/safemode/vellotap/menu/PopupNoInternet.h"

#include "engine/host/Device.h"
#include "game/safemode/vellotap/play/GameEvents.h"
#include "game/safemode/vellotap/popups/UISupport.h"
#include "game/safemode/vellotap/start/SceneLoader.h"

namespace game::vellotap {
namespace {
bool IsOffline() { return engine::TheDevice().network == engine::Network::None; }
}  // namespace

void PopupNoInternet::OnEnabled() {
    Listen(GameEvents::Instance().OnHidePopup, {this, &PopupNoInternet::HideAll});
    Listen(*_btnRetry, _btnRetry->clicked, {this, &PopupNoInternet::Retry});
}
void PopupNoInternet::OnDisabled() { StopListening(); }

void PopupNoInternet::Retry() {
    if (IsOffline()) return;
    if (SceneLoader::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Home) ||
        SceneLoader::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Result))
        GameEvents::Instance().ReloadConnectInternet();
    Close();
}

bool RequireInternet() {
    if (!IsOffline()) return true;
    if (!PopupNoInternet::instance()) UISupport::CreatePopup<PopupNoInternet>("Popups", UISupport::PopupParent());
    return false;
}

}  // namespace game::vellotap
