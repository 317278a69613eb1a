#include "game/session/progress/StarCrownBarUI.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/session/progress/StarCrownBarVisualizer.h"
#include "game/songlists/stars/StarSongCardSprite.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

const Feature<NewProgressBarUIConfig>& NewBar() { return Singleton::FeatureConfig().NewProgressBar; }

}  // namespace

void StarCrownBarUI::OnCreated() {
    if (!visualizer) visualizer = Owner().Get<StarCrownBarVisualizer>();
    originalY_ = offsetY;
    maxBarWidth_ = FillProgress->size.x;
    left_ = FillProgress->Owner().LocalPosition().x - maxBarWidth_ / 2;
}

void StarCrownBarUI::Init() {
    if (const auto song = GlobalService::Instance().CurrentSongPlay()) difficultyTag_ = song->difficulty;
    if (visualizer) visualizer->ApplyDifficultyStyle(difficultyTag_);
    MessageBus::Instance().Subscribe(MessageBusType::GameplayEndlessStart, {this, &StarCrownBarUI::OnEndlessStart});
    Reset();
}

void StarCrownBarUI::OnReplay() {
    pendingProgress_.reset();
    if (visualizer) visualizer->ToggleEndlessModeVisuals(false);
    Reset();
}

void StarCrownBarUI::Reset() {
    isNewProgressBarEnabled_ = NewBar().IsEnabled();
    for (const auto& point : StarPoints) {
        point->UpdateState(StarStatus::Inactive, difficultyTag_);
        point->InitWarmup();
    }
    if (isNewProgressBarEnabled_ && NewBar().Config().enableStarsAnimation) Swing();
    WaitAbove(slideInOffset);
}

void StarCrownBarUI::SetCustomSprites(const ProgressBarAssets& assets) {
    for (const auto& point : StarPoints) {
        if (assets.starNormal) point->starNormal = assets.starNormal;
        if (assets.starActive) point->starActive = assets.starActive;
        if (assets.crownActive) point->crownActive = assets.crownActive;
        point->UpdateState(StarStatus::Inactive, difficultyTag_);
    }
}

void StarCrownBarUI::Swing() {
    for (const auto& point : StarPoints) {
        engine::TheTweens().Kill(point->Owner());
        point->Owner().SetLocalAngles({0, 0, -20});
        engine::TurnTo(point->Owner(), {0, 0, 15}, 0.9)
            .SetDelay(0.7)
            .SetEase(engine::Ease::InOutCubic)
            .SetLoops(-1, engine::LoopKind::Yoyo);
    }
}

void StarCrownBarUI::ShowFill(float part) {
    constexpr float kLeast = 0.01f;  // what is less is not drawn
    const float width = part * maxBarWidth_;
    for (const auto& fill : {FillProgress, patternFillProgress}) {
        if (!fill) continue;
        fill->SetEnabled(width >= kLeast);
        fill->size.x = std::max(width, kLeast);
        fill->Owner().SetLocalPosition({left_ + width / 2, fill->Owner().LocalPosition().y, 0});
    }
    if (visualizer) visualizer->FollowFill(left_, width);
}

void StarCrownBarUI::onStarChange(int star, bool manual) {
    GameplayProgressBar::onStarChange(star, manual);
    if (manual && !std::exchange(pendingProgress_, GetPercentByStar(star))) StartStep(RefreshNextFrame());
}

engine::Routine StarCrownBarUI::RefreshNextFrame() {
    co_await engine::NextFrame();
    if (const auto progress = std::exchange(pendingProgress_, {})) UpdateProgress(*progress, true);
}

void StarCrownBarUI::ShowAward(int star) {
    const auto card = static_cast<std::size_t>((star - 1) % kStars);
    if (card >= StarPoints.size()) return;
    const auto shine = [this] {
        const bool isWanted = isNewProgressBarEnabled_ && NewBar().Config().enableFillBarParticle;
        if (isWanted && visualizer) visualizer->PlayHeadParticle();
    };
    StarSongCardSprite& point = *StarPoints[card];
    if (star > kStars) {
        point.GetAnimCrownAppear({*this, shine});
    } else {
        point.SetupStateForAnimation();
        point.GetAnimStarAppear({*this, shine});
    }
}

void StarCrownBarUI::OnEndlessStart(const Message&) {
    if (visualizer) visualizer->ToggleEndlessModeVisuals(true);
    if (!isNewProgressBarEnabled_) return;
    UpdateProgress(0, false);
    currentStar_ = kStars;
}

}  // namespace game
