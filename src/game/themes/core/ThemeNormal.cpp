#include "game/themes/core/ThemeNormal.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/gameplay/judging/ChangeSyncLineBaseOnTouch.h"
#include "game/kit/bus/MessageBus.h"
#include "game/liveops/party/PartyListener.h"
#include "game/player/GlobalService.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr float kLineScale = 214.33f, kAreaScale = 85;  // of the placeholder, whose children the line takes over
constexpr engine::Color kAreaColor{1, 1, 1, 0.13725491f};

}  // namespace

void ThemeNormal::OnEnabled() {
    ThemeController::OnEnabled();
    if (stateBg) stateBg->SetState(AbtestController::Instance().IsIn("AB_BG_ACTION_PHASE") ? 1 : 0);
    if (stateEffect) stateEffect->SetState(GlobalService::Instance().IsMoodChangeAvailable() ? 1 : 0);
    InitABPerfectLineOptimization();
}

void ThemeNormal::InitABPerfectLineOptimization() {
    if (!perfectImg || IsLineReplaced()) return;
    if (!perfectLineAnim) perfectLineAnim = perfectImg->GetBelow<engine::Animator>(engine::Inactive::Include);
    if (!perfectLineSR) perfectLineSR = perfectImg->GetBelow<engine::SpriteRenderer>(engine::Inactive::Include);

    const bool isArea = AbtestController::Instance().IsIn("AB_PERFECT_LINE_OPTIMIZATION3") ||
                        ABTestManager::IsABPerfectLineOptimization();
    TovHelpers::SetLocalScaleY(*perfectImg, isArea ? kAreaScale : kLineScale);
    if (perfectLineAnim) perfectLineAnim->SetEnabled(!isArea);
    if (perfectLineInArea) perfectLineInArea->SetActive(isArea);
    if (!isArea) return;
    if (auto* area = perfectLineInArea ? perfectLineInArea->Get<engine::SpriteRenderer>() : nullptr) {
        area->color = kAreaColor;
        area->material = perfectAreaMat;
    }
    if (GlobalService::IsFixedPerfectLine()) ChangeSyncLineBaseOnTouch::SetPerfectAreaPosition();
}

void ThemeNormal::InitThemeVisual() {
    ThemeController::InitThemeVisual();
    auto* bar = engine::TheWorld().FindAny<GameplayProgressBar>(engine::Inactive::Include);
    if (!bar) return;
    if (useCustomProgressBar) bar->SetCustomSprites(customProgressBarAssets);
    else bar->SetDefaultSprites();
}

void ThemeNormal::OnChangeActionPhase(const Message& message) {
    const int phase = message.data.Or(0);
    if (GlobalService::Instance().IsMoodChangeAvailable() || phase < 1 || phase > 3) return;
    if (ABTestManager::EnableCosmeticShop() || PartyListener::CurrentAPFeature())
        MessageBus::Announce({MessageBusType::MoodChange, phase + 1});
}

}  // namespace game
