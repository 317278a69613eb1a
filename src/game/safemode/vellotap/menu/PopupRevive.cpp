#include "game/safemode/vellotap/menu/PopupRevive.h"

#include "engine/scene/Entity.h"
#include "game/safemode/vellotap/audio/AudioManager.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/data/GlobalConfig.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/play/GameEvents.h"
#include "game/safemode/vellotap/start/SceneLoader.h"

namespace game::vellotap {

void PopupRevive::OnFirstFrame() {
    btnConfirm->clicked += {this, &PopupRevive::OnBtnConfirmClick};
    btnCancel->clicked += {this, &PopupRevive::OnBtnCancelClick};
}
void PopupRevive::OnEnabled() {
    if (_objIconAds) _objIconAds->SetActive(false);
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::OPEN_POPUP);
}

void PopupRevive::OnBtnConfirmClick() {
    if (std::exchange(isAnswered_, true)) return;
    VellotapCounter& counter = VellotapCounter::Instance();
    counter.reward = Reward::revive;
    counter.currentAdContext = AdContext::Revive;
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::TAP_A);
    Close();
    GameEvents::Instance().OnRevive();
    counter.currentAdContext = AdContext::None;
}

void PopupRevive::OnBtnCancelClick() {
    if (std::exchange(isAnswered_, true)) return;
    VellotapCounter::Instance().reward = Reward::none;
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::CLOSE_POPUP);
    Close();
    GlobalConfig::Instance().scoreModel = _scoreModel;
    GlobalConfig::Instance().isWin = false;
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Result, StateLoading::Loading);
}

}  // namespace game::vellotap
