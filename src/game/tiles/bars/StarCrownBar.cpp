/*
 * Runs a progress bar whose fill is stretched and whose stars and crowns light up as they are
 * reached. OnFirstFrame records the resting height before it calls the base class; Init lays the
 * bar out and lifts it above that height, and OnGameStart slides it back. UpdateProgress sets a
 * target, towards which OnLateFrame moves the scale. A star change lights its point after a delay.
 */
#include "game/tiles/bars/StarCrownBar.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Clock.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

constexpr double kAwardDelay = 1;
constexpr float kRim = 0.125f;   // of the background, around the fill
constexpr float kComesFrom = 2;  // above its place
constexpr std::size_t kStars = 3;

}  // namespace

void StarCrownBar::OnFirstFrame() {
    originalY_ = Owner().LocalPosition().y;
    GameplayProgressBar::OnFirstFrame();
}

void StarCrownBar::Init() {
    SetDefaultSprites();
    SetActive(false);
    LayOut();
    Owner().SetLocalPosition(engine::Vec3(Owner().LocalPosition().x, originalY_ + kComesFrom, 0));
}

void StarCrownBar::SetCustomSprites(const ProgressBarAssets& assets) {
    // A bar that lacks one of these parts is left as it is, and assets_ is not replaced either.
    if (!BackgroundProgress || !FillProgress || !HeadProgressEffect || StarPoints.empty()) return;
    BackgroundProgress->sprite = assets.backgroundSprite;
    BackgroundProgress->color = assets.backgroundColor;
    BackgroundProgress->size.y = assets.borderRectHeight;
    HeadProgressEffect->sprite = assets.headDecor;
    FillProgress->sprite = assets.fillSprite;
    FillProgress->color = assets.fillColor;
    FillProgress->size.y = assets.fillRectHeight;
    // Kept because LayOut and ShowStar choose their sprites from it later.
    assets_ = assets;
    for (std::size_t i = 0; i < StarPoints.size(); ++i) {
        StarPoints[i]->sprite = i < kStars ? assets.starNormal : assets.crownNormal;
    }
}

// Crowns have places only where more rounds may follow.
void StarCrownBar::LayOut() {
    const bool hasRounds =
        Singleton::FeatureConfig().PostGameplayMode.IsEnabled() && PlayerDataService::Instance().IsTutorialDone();
    const std::size_t used = hasRounds ? StarPoints.size() : std::min(kStars, StarPoints.size());
    const GamePlayCore& core = GamePlayCore::Instance();
    // With the two edges 9 apart, the bar is 8 wide with rounds and 5 wide without.
    const float width = core.right->Position().x - core.left->Position().x - (hasRounds ? 1.0f : 4.0f);
    // A width of 8 gives a fill of 7.75 that begins at -3.875 + 0.125 = -3.75.
    const float fill = width - 2 * kRim, begin = -fill / 2 + kRim;
    BackgroundProgress->size.x = width;
    FillProgress->size.x = fill;
    // Comes after the new fill width, since SetScale works out the fill's place from it.
    UpdateProgress(0, false);
    engine::Entity& head = HeadProgressEffect->Owner();
    head.SetLocalPosition({begin, head.LocalPosition().y, 0});
    if (TrailProgressEffect) TrailProgressEffect->SetLocalPosition({fill, TrailProgressEffect->LocalPosition().y, 0});
    const float y = FillProgress->Owner().LocalPosition().y + 0.07f;
    for (std::size_t i = 0; i < StarPoints.size(); ++i) {
        engine::Entity& point = StarPoints[i]->Owner();
        point.SetActive(i < used);
        // The points divide the fill evenly, the last one standing at its end: a fill of 6 begins
        // at -2.875, and three points stand at -0.875, 1.125 and 3.125.
        point.SetLocalPosition({static_cast<float>(i + 1) * fill / static_cast<float>(used) + begin, y, 0});
        StarPoints[i]->sprite = i < kStars ? assets_.starNormal : assets_.crownNormal;
    }
}

void StarCrownBar::SetScale(float scale) {
    scale_ = scale;
    const float fill = FillProgress->size.x;
    FillProgress->SetEnabled(scale > 0);
    // The entity never gets a scale of 0: it keeps at least 0.001, while the renderer is switched
    // off at 0.
    FillProgress->Owner().SetLocalScale({std::max(scale, 1e-3f), 1, 1});
    // Stretching works from the centre, so the fill is moved to keep its left end still. With a
    // fill of 6 and a scale of 0.5, x is -1.5 + 0.125 = -1.375, and the left end stays at -2.875.
    FillProgress->Owner().SetLocalPosition({(scale - 1) * fill / 2 + kRim, FillProgress->Owner().LocalPosition().y, 0});
}

void StarCrownBar::UpdateProgress(float value, bool tween) {
    targetScale_ = std::clamp(value, 0.0f, 1.0f);
    // Without a tween the scale meets its target here, which leaves OnLateFrame nothing to do.
    if (!tween) SetScale(targetScale_);
}

void StarCrownBar::OnLateFrame() {
    constexpr float kSeconds = 0.1f;
    if (scale_ != targetScale_) {
        // Covers a share of the remaining way: a fifth in a frame of 0.02 seconds, and all of it
        // in one of 0.1 or longer, so it cannot overshoot.
        SetScale(scale_ + (targetScale_ - scale_) * std::min(1.0f, engine::TheClock().delta / kSeconds));
    }
}

void StarCrownBar::OnGameStart(int loop) {
    GameplayProgressBar::OnGameStart(loop);
    Slide(originalY_, engine::Ease::OutCubic);
}

void StarCrownBar::onStarChange(int star, bool manual) {
    currentStar_ = star;
    if (star == 5) forceStopProgressCheck_ = true;
    if (star >= 6 && TrailProgressEffect) TrailProgressEffect->SetActive(false);
    StartStep(ShowStar());
    if (manual) UpdateProgress(GetPercentByStar(star), true);
}

engine::Routine StarCrownBar::ShowStar() {
    co_await engine::Seconds(kAwardDelay);
    // A star of 0, as after a replay during the wait, gives -1, which the cast turns into a huge
    // index that the next check rejects.
    const auto place = static_cast<std::size_t>(currentStar_ - 1);
    if (place < StarPoints.size())
        StarPoints[place]->sprite = place < kStars ? assets_.starActive : assets_.crownActive;
}

void StarCrownBar::OnReplay() {
    currentStar_ = 0;
    // Also empties the fill and puts the unlit sprites back.
    LayOut();
}

}  // namespace game
