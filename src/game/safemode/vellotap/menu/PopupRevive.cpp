#include "game/safemode/vellotap/menu/PopupRevive.h"

#include "engine/input/Input.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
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
    touchedAt_ = engine::TheClock().time;
    if (_objIconAds) _objIconAds->SetActive(false);
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::OPEN_POPUP);
}

// It comes where thumbs drum: they must have rested for a moment before a touch means a button.
void PopupRevive::OnFrame() {
    constexpr double kRest = 0.5;
    const double now = engine::TheClock().time;
    if (now - touchedAt_ >= kRest) hasSettled_ = true;
    if (std::ranges::any_of(engine::TheInput().Touches(), [](const engine::Touch& t) { return t.phase == engine::TouchPhase::Began; })) touchedAt_ = now;
}
bool PopupRevive::Takes() { return hasSettled_ && !std::exchange(isAnswered_, true); }

void PopupRevive::OnBtnConfirmClick() {
    if (!Takes()) return;
    VellotapCounter& counter = VellotapCounter::Instance();
    counter.reward = Reward::revive;
    counter.currentAdContext = AdContext::Revive;
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::TAP_A);
    Close();
    GameEvents::Instance().OnRevive();
    counter.currentAdContext = AdContext::None;
}

void PopupRevive::OnBtnCancelClick() {
    if (!Takes()) return;
    VellotapCounter::Instance().reward = Reward::none;
    AudioManager::Instance().PlaySFXByName(SFXNameConfig::Default::CLOSE_POPUP);
    Close();
    GlobalConfig::Instance().scoreModel = _scoreModel;
    GlobalConfig::Instance().isWin = false;
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Result, StateLoading::Loading);
}

}  // namespace game::vellotap
