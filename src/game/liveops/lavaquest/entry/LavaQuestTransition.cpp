#include "game/liveops/lavaquest/entry/LavaQuestTransition.h"

#include "engine/motion/TweenValue.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/ReadyToShow.h"

namespace game {
namespace {

using engine::Ease;

constexpr double CLOUD_DURATION = 0.5, PLANE_DURATION = 0.667, PLANE_SCALE_DELAY = 0.25, IDLE_HALF_CYCLE = 0.5,
                 FINISH_DURATION = 0.5;
constexpr float kAway = 15, kClosed = 0.75f;
constexpr std::array kPiecesAway{-1.0f, 2.0f, 0.0f}, kPiecesClosed{0.0f, 0.02f, 5.58f};  // heights

}  // namespace

void LavaQuestTransition::Move(engine::Tween tween) { _tweens.push_back(tween.SetUnscaled()); }

engine::Task<> LavaQuestTransition::ShowAsync() {
    const int show = ++_shows;
    Owner().SetActive(true);
    if (_shown) engine::Destroy(*_shown);
    const auto content = engine::TheAssets().Load<engine::Template>(_content);
    if (!content) co_return Owner().SetActive(false);
    co_await engine::ReadyToShow(content->Root(), Owner());
    const bool isWanted = show == _shows && Owner().OwnActive();
    if (isWanted) _shown = engine::Copy(*content, &Owner());
    engine::TheAssets().Release(*content);  // the copy holds its pictures
    if (!isWanted) co_return;
    const LavaQuestClouds& clouds = *_shown->GetBelow<LavaQuestClouds>();
    Close(clouds);
    co_await engine::RealSeconds(PLANE_DURATION);
    if (show != _shows) co_return;
    Sway(clouds);
    co_await engine::RealSeconds(_delayBetweenStages);
    if (show != _shows) co_return;
    Open(clouds);
    co_await engine::RealSeconds(FINISH_DURATION);
    if (show == _shows) HideAsync();
}

engine::Task<> LavaQuestTransition::HideAsync() {
    for (engine::Tween& tween : std::exchange(_tweens, {})) tween.Kill();
    if (_shown) engine::Destroy(*_shown);
    Owner().SetActive(false);
    co_return;
}

void LavaQuestTransition::Close(const LavaQuestClouds& clouds) {
    clouds._cloudR->SetLocalPosition({kAway, 0, 0});
    clouds._cloudL->SetLocalPosition({-kAway, 0, 0});
    Move(engine::MoveLocalXTo(*clouds._cloudR, -kClosed, CLOUD_DURATION));
    Move(engine::MoveLocalXTo(*clouds._cloudL, kClosed, CLOUD_DURATION));
    for (const auto* side : {&clouds._cloudRAssets, &clouds._cloudLAssets}) {
        for (std::size_t i = 0; i < side->size(); ++i) {
            engine::Entity& piece = *side->at(i);
            piece.SetLocalPosition({piece.LocalPosition().x, kPiecesAway.at(i), 0});
            Move(engine::MoveLocalYTo(piece, kPiecesClosed.at(i), PLANE_DURATION).SetEase(Ease::Linear));
        }
    }
    clouds._plane->SetLocalPosition({-kAway, -2, 0});
    clouds._plane->SetLocalScale({0.5f, 0.5f, 1});
    Move(engine::MoveLocalTo(*clouds._plane, {0, 0, 0}, PLANE_DURATION).SetEase(Ease::Linear));
    Move(engine::ScaleTo(*clouds._plane, 1, PLANE_DURATION - PLANE_SCALE_DELAY)
             .SetDelay(PLANE_SCALE_DELAY)
             .SetEase(Ease::Linear));
}

void LavaQuestTransition::Sway(const LavaQuestClouds& clouds) {
    const auto sway = [&](engine::Tween tween) {
        Move(tween.SetEase(Ease::InOutSine).SetLoops(-1, engine::LoopKind::Yoyo));
    };
    sway(engine::MoveLocalXTo(*clouds._plane, -0.58f, IDLE_HALF_CYCLE));
    sway(engine::MoveLocalYTo(*clouds._plane, -0.16f, IDLE_HALF_CYCLE));
}

void LavaQuestTransition::Open(const LavaQuestClouds& clouds) {
    engine::TheTweens().Kill(*clouds._plane);
    Move(engine::MoveLocalXTo(*clouds._cloudL, -kAway, FINISH_DURATION));
    Move(engine::MoveLocalXTo(*clouds._cloudR, kAway, FINISH_DURATION));
    for (const auto* side : {&clouds._cloudRAssets, &clouds._cloudLAssets}) {
        for (std::size_t i = 0; i < side->size(); ++i)
            Move(engine::MoveLocalYTo(*side->at(i), kPiecesAway.at(i), FINISH_DURATION).SetEase(Ease::Linear));
    }
    Move(engine::MoveLocalXTo(*clouds._plane, kAway, FINISH_DURATION));
    Move(engine::MoveLocalYTo(*clouds._plane, 2, FINISH_DURATION).SetEase(Ease::Linear));
}

}  // namespace game
