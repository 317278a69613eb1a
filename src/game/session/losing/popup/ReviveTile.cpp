#include "game/session/losing/popup/ReviveTile.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/space/BoxCollider.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/popup/SpriteFill.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr int kCanvasOrder = 101;
constexpr float kWideTouchZone = 10;  // tiles
constexpr double kPress = 0.2;        // seconds, each way

bool IsIn(std::string_view test) { return AbtestController::Instance().GetOptionAb(test) >= 0; }

}  // namespace

void ReviveTile::Refresh(ReviveType type, int lane, engine::Camera& camera, bool showProgress, int extraReviveCount) {
    if (!GamePlayCore::IsInstanceValid()) return;
    const ReviveUI look = ConfigManager::Instance().GameConfigsFrb().abReviveUI();
    const bool isFree = type == ReviveType::Free;
    Owner().SetActive(true);
    if (isFree) AnalyticsHelper::LogEventSongReviveImpressionSafetyNet(Revival::Song(), Revival::kSongMode);
    tileVS->SetState(kNormal);
    restartBtn->SetActive(IsRestartReviveEnabled());
    tapHintEffect->SetActive(look.IsShowTapHint);
    greenSprite->Owner().SetActive(look.IsGreenColor);
    progress->Owner().SetActive(showProgress);
    extraRevives->SetText("+ " + std::to_string(extraReviveCount));
    ShowAsFree(Revival::IsFreeInSongRace());
    UpdateProgress(1);
    FitToLane(lane);
    canvas->camera = camera;
    canvas->sortingOrder = kCanvasOrder;
    if (!isFree && !IsIn("AB_ANIM_BUTTON_CONTINUE")) return;
    engine::ScaleTo(Owner(), 1.1f, 0.65)
        .SetDelay(0.45)
        .SetEase(engine::Ease::OutSine)
        .SetLoops(-1, engine::LoopKind::Yoyo);
}

void ReviveTile::FitToLane(int lane) const {
    const GamePlayCore& core = GamePlayCore::Instance();
    Owner().SetPosition({core.GetXByLane(lane), core.perfectLine->Position().y, -1});
    for (const auto& layer : {sprite, extraRewardSprite, greenSprite, progressSprite}) {
        TovHelpers::SetSize(*layer, core.tileSizeX, core.tileSizeY);
    }
    if (!IsIn("AB_EXPAND_CONTINUE_TOUCH_ZONE")) return;
    for (const auto& layer : {sprite, greenSprite}) {
        auto& zone = *layer->Owner().Get<engine::BoxCollider>();
        zone.SetSize({kWideTouchZone * core.tileSizeX, zone.Size().y});
    }
}

void ReviveTile::ShowAsFree(bool isFree) const {
    adsIcon->SetActive(!isFree);
    freeReviveIcon->SetActive(isFree);
}

void ReviveTile::UpdateProgress(float p) const { progress->SetFill(1 - p); }
bool ReviveTile::IsExtraRevivesState() const { return tileVS->State() == kExtraRevives; }

bool ReviveTile::IsRestartReviveEnabled() {
    const RestartReviveConfig& restart = ConfigManager::Instance().GameConfigsFrb().restart_revive;
    return restart.enable && Revival::Count() >= restart.revive_count_per_song_start;
}

void ReviveTile::OnPointerDown(const engine::PointerEvent&) {
    engine::TheTweens().Kill(Owner());
    engine::ScaleTo(Owner(), 0.9f, kPress).OnComplete({*this, [this] { engine::ScaleTo(Owner(), 1, kPress); }});
}

void ReviveTile::OnPointerClick(const engine::PointerEvent&) {
    if (tileVS->State() == kFreeRevive) {
        AnalyticsHelper::LogEventSongReviveSafetyNet(Revival::Song(), Revival::Count(), Revival::kSongMode);
    }
    if (OnClicked) OnClicked();
}

void ReviveTile::OnBackgroundClick() const {
    if (OnBGClicked) OnBGClicked();
}

void ReviveTile::OnRestartBtnClicked() const {
    if (OnRestartClicked) OnRestartClicked();
}

void ReviveTile::OnDisabled() {
    engine::TheTweens().Kill(Owner());
    Owner().SetLocalScale(engine::Vec3(1));
}

}  // namespace game
