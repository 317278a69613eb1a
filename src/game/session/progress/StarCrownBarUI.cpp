#include "game/session/progress/StarCrownBarUI.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"
#include "game/session/progress/StarCrownBarVisualizer.h"
#include "game/songlists/StarSongCardSprite.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr double kAwardDelay = 1;  // seconds; the song's own moment comes first

const Feature<NewProgressBarUIConfig>& NewBar() { return Singleton::FeatureConfig().NewProgressBar; }

}  // namespace

void StarCrownBarUI::OnCreated() {
    if (!visualizer) visualizer = Owner().Get<StarCrownBarVisualizer>();
    originalY_ = Owner().LocalPosition().y;
    maxBarWidth_ = FillProgress->size.x;
    left_ = FillProgress->Owner().LocalPosition().x - maxBarWidth_ / 2;
}

void StarCrownBarUI::OnFirstFrame() {
    const auto song = GlobalService::Instance().CurrentSongPlay();
    if (visualizer) visualizer->ApplyDifficultyStyle(song ? song->difficulty : "");
    MessageBus::Instance().Subscribe(MessageBusType::GameplayEndlessStart, {this, &StarCrownBarUI::OnEndlessStart});
    GameplayProgressBar::OnFirstFrame();
}

void StarCrownBarUI::OnDestroyed() {
    MessageBus::Instance().Unsubscribe(MessageBusType::GameplayEndlessStart, {this, &StarCrownBarUI::OnEndlessStart});
    GameplayProgressBar::OnDestroyed();
}

void StarCrownBarUI::Init() {
    SetWidth(0);
    isNewProgressBarEnabled_ = NewBar().IsEnabled();
    SetDefaultSprites();
    if (isNewProgressBarEnabled_ && NewBar().Config().enableStarsAnimation) Swing();
    Owner().SetLocalPosition({Owner().LocalPosition().x, originalY_ + slideInOffset, 0});
    SetActive(false);
}

void StarCrownBarUI::SetCustomSprites(const ProgressBarAssets& assets) {
    for (const auto& point : StarPoints) {
        if (assets.starNormal) point->starNormal = assets.starNormal;
        if (assets.starActive) point->starActive = assets.starActive;
        if (assets.crownActive) point->crownActive = assets.crownActive;
        point->UpdateState(StarStatus::Inactive);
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

void StarCrownBarUI::OnGameStart(int loop) {
    GameplayProgressBar::OnGameStart(loop);
    Slide(originalY_, engine::Ease::OutBack);
}

// --- its fill

void StarCrownBarUI::SetWidth(float width) {
    width_ = width;
    constexpr float kLeast = 0.01f;  // what is less is not drawn
    for (const auto& fill : {FillProgress, patternFillProgress}) {
        if (!fill) continue;
        fill->SetEnabled(width >= kLeast);
        fill->size.x = std::max(width, kLeast);
        fill->Owner().SetLocalPosition({left_ + width / 2, fill->Owner().LocalPosition().y, 0});
    }
    if (visualizer) visualizer->MoveHead(left_ + width);
}

void StarCrownBarUI::UpdateProgress(float value, bool tween) {
    targetWidth_ = std::clamp(value, 0.0f, 1.0f) * maxBarWidth_;
    if (!tween) SetWidth(targetWidth_);
}

// Its target moves on with every frame, so it follows rather than begin a way anew each time.
void StarCrownBarUI::OnLateFrame() {
    constexpr float kSeconds = 0.1f;
    if (width_ != targetWidth_) {
        SetWidth(width_ + (targetWidth_ - width_) * std::min(1.0f, engine::TheClock().delta / kSeconds));
    }
}

// --- its stars

void StarCrownBarUI::onStarChange(int star, bool manual) {
    currentStar_ = star;
    const auto card = static_cast<std::size_t>((star - 1) % 3);
    if (star == 5) forceStopProgressCheck_ = true;
    StartStep(ShowStar(star > 3, card));
    if (!manual) return;
    pendingProgress_ = GetPercentByStar(currentStar_);
    if (!std::exchange(hasPendingUpdate_, true)) StartStep(RefreshNextFrame());
}

engine::Routine StarCrownBarUI::ShowStar(bool isCrown, std::size_t card) {
    co_await engine::Seconds(kAwardDelay);
    if (card >= StarPoints.size() || currentStar_ == 0) co_return;
    const auto shine = [this] {
        if (isNewProgressBarEnabled_ && NewBar().Config().enableFillBarParticle) visualizer->PlayHeadParticle();
    };
    StarSongCardSprite& point = *StarPoints[card];
    if (isCrown) point.GetAnimCrownAppear({*this, shine});
    else point.GetAnimStarAppear({*this, shine});
}

engine::Routine StarCrownBarUI::RefreshNextFrame() {
    co_await engine::NextFrame();
    if (std::exchange(hasPendingUpdate_, false)) UpdateProgress(pendingProgress_, true);
}

void StarCrownBarUI::OnEndlessStart(const Message&) {
    if (visualizer) visualizer->ToggleEndlessModeVisuals(true);
    if (!isNewProgressBarEnabled_) return;
    UpdateProgress(0, false);
    currentStar_ = 3;
}

void StarCrownBarUI::OnReplay() {
    currentStar_ = 0;
    hasPendingUpdate_ = false;
    UpdateProgress(0, false);
    Init();
}

}  // namespace game
