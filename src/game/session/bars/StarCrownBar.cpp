#include "game/session/bars/StarCrownBar.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"

namespace game {
namespace {

constexpr float kRim = 0.125f;        // of the background, around the fill
constexpr float kComesFrom = 2;       // above its place
constexpr float kDepthWhenLost = 20;  // the depth of its camera while the play is lost: over all others

}  // namespace

void StarCrownBar::Init() {
    if (!TargetCamera) TargetCamera = engine::Camera::Main();
    GamePlayCore::Instance().OnGameSetUp += {this, &StarCrownBar::OnGameSetUp};
    GamePlayCore::Instance().OnGameStart += {this, &StarCrownBar::BeginRound};
    SetDefaultSprites();
    LayOut();
    WaitAbove(kComesFrom);
}

void StarCrownBar::SetCustomSprites(const ProgressBarAssets& assets) {
    if (!BackgroundProgress || !FillProgress || !HeadProgressEffect || StarPoints.empty()) return;
    BackgroundProgress->sprite = assets.backgroundSprite;
    BackgroundProgress->color = assets.backgroundColor;
    BackgroundProgress->size.y = assets.borderRectHeight;
    HeadProgressEffect->sprite = assets.headDecor;
    FillProgress->sprite = assets.fillSprite;
    FillProgress->color = assets.fillColor;
    FillProgress->size.y = assets.fillRectHeight;
    assets_ = assets;
    EmptyPoints();
}

void StarCrownBar::EmptyPoints() {
    for (int i = 0; const auto& point : StarPoints)
        point->sprite = i++ < kStars ? assets_.starNormal : assets_.crownNormal;
}

// Crowns have places only where more rounds may follow.
void StarCrownBar::LayOut() {
    isFirstRound_ = true;
    hasCrowns_ =
        Singleton::FeatureConfig().PostGameplayMode.IsEnabled() && PlayerDataService::Instance().IsTutorialDone();
    const std::size_t used = hasCrowns_ ? StarPoints.size() : std::min<std::size_t>(kStars, StarPoints.size());
    const GamePlayCore& core = GamePlayCore::Instance();
    const float width = core.right->Position().x - core.left->Position().x - (hasCrowns_ ? 1.0f : 4.0f);
    const float fill = width - 2 * kRim, begin = -fill / 2 + kRim;
    BackgroundProgress->size.x = width;
    FillProgress->size.x = fill;
    UpdateProgress(0, false);
    engine::Entity& head = HeadProgressEffect->Owner();
    head.SetLocalPosition({begin, head.LocalPosition().y, 0});
    if (TrailProgressEffect) {
        TrailProgressEffect->SetLocalPosition({begin + fill, TrailProgressEffect->LocalPosition().y, 0});
        TrailProgressEffect->SetActive(true);
    }
    const float y = FillProgress->Owner().LocalPosition().y + 0.07f;
    for (std::size_t i = 0; i < StarPoints.size(); ++i) {
        engine::Entity& point = StarPoints[i]->Owner();
        point.SetActive(i < used);
        point.SetLocalPosition({static_cast<float>(i + 1) * fill / static_cast<float>(used) + begin, y, 0});
    }
    EmptyPoints();
}

void StarCrownBar::BeginRound(int round) {
    isFirstRound_ = round == 0;
    if (round == 1) UpdateProgress(0, false);  // the next one goes on from where this one ends
}

// Stretched from its left end. The first round fills the half with the stars, the others that with the crowns.
void StarCrownBar::ShowFill(float part) {
    const float scale = !hasCrowns_ ? part : isFirstRound_ ? part / 2 : (1 + part) / 2;
    const float fill = FillProgress->size.x;
    FillProgress->SetEnabled(scale > 0);
    FillProgress->Owner().SetLocalScale({std::max(scale, 1e-3f), 1, 1});
    FillProgress->Owner().SetLocalPosition({(scale - 1) * fill / 2 + kRim, FillProgress->Owner().LocalPosition().y, 0});
}

void StarCrownBar::onStarChange(int star, bool manual) {
    GameplayProgressBar::onStarChange(star, manual);
    if (star >= 2 * kStars && TrailProgressEffect) TrailProgressEffect->SetActive(false);
    if (manual) UpdateProgress(GetPercentByStar(star), true);
}

void StarCrownBar::ShowAward(int star) {
    const auto place = static_cast<std::size_t>(star - 1);
    if (place < StarPoints.size())
        StarPoints[place]->sprite = star <= kStars ? assets_.starActive : assets_.crownActive;
}

void StarCrownBar::OnLoseGame() {
    GameplayProgressBar::OnLoseGame();
    if (TargetCamera) TargetCamera->depth = kDepthWhenLost;
}

}  // namespace game
