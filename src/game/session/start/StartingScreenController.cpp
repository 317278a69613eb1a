#include "game/session/start/StartingScreenController.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/RectBox.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/session/SessionSignals.h"
#include "game/session/start/StartCardUGUI.h"
#include "game/songlists/stars/StarGroupUI.h"

namespace game {
namespace {

bool SkipsIntro() {
    const auto& feature = Singleton::FeatureConfig().GameplayStartingScreen;
    return feature.IsEnabled() && feature.Config().SkipIntroAnimation;
}

}  // namespace

void StartingScreenController::OnCreated() {
    const auto& feature = Singleton::FeatureConfig().GameplayStartingScreen;
    if (!feature.IsEnabled() || feature.Config().Type == StartingScreenType::Old) return Owner().SetActive(false);
    if (SkipsIntro()) {
        for (const auto& animator : introAnimators) animator->SetEnabled(false);
        if (starGroupUI) starGroupUI->SetAutoAnimationAppear(false);
    }
    SetShown(false, false);
    startCardUGUI->ExpectPictures();
    const engine::RectBox& box = *engine::RectBox::Of(startCardUGUI->Owner());
    initialAnchorMin_ = box.AnchorMin();
    initialAnchorMax_ = box.AnchorMax();
    GamePlayCore::Instance().OnGameStart += {this, &StartingScreenController::OnGameStart};
    if (!signalBus_) return;
    signalBus_->Subscribe<GameplayReadySignal>({this, &StartingScreenController::OnGameplayReady});
    signalBus_->Subscribe<ReplaySignal>({this, &StartingScreenController::OnReplay});
}

void StartingScreenController::OnDestroyed() {
    if (!signalBus_) return;
    signalBus_->Unsubscribe<GameplayReadySignal>({this, &StartingScreenController::OnGameplayReady});
    signalBus_->Unsubscribe<ReplaySignal>({this, &StartingScreenController::OnReplay});
}

void StartingScreenController::SetShown(bool card, bool info) const {
    startCardUGUI->Owner().SetActive(card);
    if (infoGroup) infoGroup->SetActive(info);
}

void StartingScreenController::OnGameplayReady(const GameplayReadySignal&) {
    startCardUGUI->SetData(GlobalService::Instance().CurrentSongPlay());
    showing_ = StartStep(ShowCard());
}

engine::Routine StartingScreenController::ShowCard() {
    if (!SkipsIntro()) co_await engine::Seconds(delayBeforeAnimation);
    SetShown(true, true);
}

void StartingScreenController::OnGameStart(int) {
    if (showing_.run) showing_.End();  // who is quick never sees it
    engine::RectBox& box = *engine::RectBox::Of(startCardUGUI->Owner());
    if (infoGroup) infoGroup->SetActive(false);
    engine::TheTweens().Kill(box);
    engine::TweenOf<engine::Vec2>(
        box, [&box] { return box.AnchorMax(); }, [&box](const engine::Vec2& a) { box.SetAnchorMax(a); },
        offscreenAnchorMax, animationDuration);
    engine::TweenOf<engine::Vec2>(
        box, [&box] { return box.AnchorMin(); }, [&box](const engine::Vec2& a) { box.SetAnchorMin(a); },
        offscreenAnchorMin, animationDuration)
        .OnComplete({*this, [this] {
                         SetShown(false, false);
                         Owner().SetActive(false);
                     }});
}

void StartingScreenController::OnReplay(const ReplaySignal&) {
    engine::RectBox& box = *engine::RectBox::Of(startCardUGUI->Owner());
    engine::TheTweens().Kill(box);
    box.SetAnchors(initialAnchorMin_, initialAnchorMax_);
    Owner().SetActive(true);
    showing_ = StartStep(ShowCard());
}

void StartingScreenController::PlaySFX(const std::string& sfxName) {
    const auto found = sfxClips.find(sfxName);
    if (found != sfxClips.end()) AudioEffectManager::Instance().PlaySoundOneShot(found->second);
}

}  // namespace game
