/*
 * Lights lanes and plays accuracy bursts on the perfect line. The lane controller builds one bar
 * per lane whenever the lane size is calculated, then turns presses, releases and completions into
 * tweens of a single light level. Fresh touches are also mapped to a lane, and their light goes
 * out by itself. The accuracy controller works separately: it filters judgements, takes a free
 * particle copy from the pool of that precision and hides it again after a fixed time.
 */
#include "game/effects/tap/LaneEffects.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/kit/Singleton.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kBarHeight = 10, kBarOpacity = 0.15f, kBorderInset = 0.03f;
// The light stays for this long after a stop is asked for, before it starts to fade.
constexpr double kHoldSeconds = 0.2;

}  // namespace

// Derives every visible value from one level. At 0.5 the bar has height 5 and opacity 0.075, and
// with the default fields the borders have width 0.035 and opacity 0.25. At 0 the renderers are
// disabled.
void LaneTapEffect::Light(float level) {
    level_ = level;
    TovHelpers::SetLocalScaleY(_mainSpriteRenderer->Owner(), kBarHeight * level);
    _mainSpriteRenderer->color.a = kBarOpacity * level;
    _mainSpriteRenderer->SetEnabled(level > 0);
    for (const auto& border : {_leftBorder, _rightBorder}) {
        auto* sprite = border->Get<engine::SpriteRenderer>();
        TovHelpers::SetLocalScaleX(*border, _scaleXBorder * level);
        sprite->color.a = _opacityBorder * level;
        sprite->SetEnabled(level > 0);
    }
}

engine::Tween LaneTapEffect::LightTo(float level) {
    return engine::TweenOf<float>(
        *this, [this] { return level_; }, [this](const float& now) { Light(now); }, level, _timeEffect);
}

void LaneTapEffect::PlayEffect() { LightTo(1).SetEase(engine::Ease::InBounce); }
// With the default _timeEffect, the lane is dark about 0.3 seconds after this call.
void LaneTapEffect::StopEffect() { LightTo(0).SetDelay(kHoldSeconds); }
void LaneTapEffect::SetYPosition(float y) const { TovHelpers::SetY(Owner(), y); }

void LaneTapEffect::SetSize(float sizeX) const {
    _mainSpriteRenderer->size.x = sizeX;
    // Both borders sit slightly inside the edges: a lane of width 1 has them at -0.47 and 0.47.
    _leftBorder->SetLocalPosition({kBorderInset - sizeX / 2, 0, 0});
    _rightBorder->SetLocalPosition({sizeX / 2 - kBorderInset, 0, 0});
}

void LaneTapEffectController::OnEnabled() {
    // With the feature off, nothing is built or listened to.
    if (!Singleton::FeatureConfig().LaneTapEffect.IsEnabled()) return Owner().SetActive(false);
    GamePlayCore& core = GamePlayCore::Instance();
    _gamePlayCore = core;
    // Builds the bars now, in case the lane size was calculated before the listener below exists.
    OnLaneSizeCalculated();
    Listen(core, core.OnLaneSizeCalculated, {this, &LaneTapEffectController::OnLaneSizeCalculated});
    Listen(core, core.OnTileHit_PointerDown, {this, &LaneTapEffectController::OnTileHit});
    Listen(core, core.OnTileHit_PointerUp, {this, &LaneTapEffectController::OnTileHitUp});
    Listen(core, core.OnTileHit_Completed, {this, &LaneTapEffectController::OnTileHitcomplete});
}

void LaneTapEffectController::OnLaneSizeCalculated() {
    // This runs again on each new lane size, so the old bars must go or they would pile up. The
    // list is emptied before they are destroyed.
    for (const auto& old : std::exchange(_laneTapEffects, {})) engine::Destroy(old->Owner());
    const float left = _gamePlayCore->left->Position().x;
    laneWidth = (_gamePlayCore->right->Position().x - left) / GamePlayCore::MAX_LANE;
    for (int lane = 0; lane < GamePlayCore::MAX_LANE; ++lane) {
        engine::Entity& object = engine::Copy(_laneTapEffectPrefab->Owner(), _parentTransform.Get());
        const auto& effect = _laneTapEffects.emplace_back(object.Get<LaneTapEffect>());
        // Half a lane is added to reach the centre. If the left edge is at -2 and the width is 1,
        // lane 0 is centred at -1.5 and lane 1 at -0.5.
        const float x = left + laneWidth * (static_cast<float>(lane) + 0.5f);
        effect->SetPosition({x, _gamePlayCore->perfectLine->Position().y, object.Position().z});
        effect->SetSize(laneWidth);
    }
}

void LaneTapEffectController::OnTileHit(TileBase& tile, engine::Vec3) {
    // No automatic stop here: the bar stays lit until the tile is released or completed.
    PlayEffect(tile.lane, _gamePlayCore->perfectLine->Position().y, false);
}

void LaneTapEffectController::OnTileHitcomplete(TileBase& tile) { StopEffect(tile.lane); }

void LaneTapEffectController::PlayEffect(int laneIndex, float yPosition, bool isAutoStop) const {
    // Also catches the -1 that CalculateLaneIndex gives for a touch beside the field.
    if (!IsIndexOf(laneIndex, _laneTapEffects)) return;
    LaneTapEffect& effect = *_laneTapEffects[static_cast<std::size_t>(laneIndex)];
    effect.SetYPosition(yPosition);
    effect.PlayEffect();
    // The stop can follow at once because its fade is delayed, which leaves time for the flash.
    if (isAutoStop) effect.StopEffect();
}

void LaneTapEffectController::StopEffect(int laneIndex) const {
    if (IsIndexOf(laneIndex, _laneTapEffects)) _laneTapEffects[static_cast<std::size_t>(laneIndex)]->StopEffect();
}

int LaneTapEffectController::CalculateLaneIndex(engine::Vec3 position) const {
    // Rounds down instead of cutting off the fraction, so a touch just left of the field gives -1
    // and not lane 0. With the left edge at -2 and a width of 1, x 0.5 gives lane 2 and x -2.3
    // gives -1.
    const float lane = std::floor((position.x - _gamePlayCore->left->Position().x) / laneWidth);
    return lane >= 0 && lane < GamePlayCore::MAX_LANE ? static_cast<int>(lane) : -1;
}

void LaneTapEffectController::OnFrame() {
    if (!_gamePlayCore->isPlaying || _gamePlayCore->isEnded) return;
    const engine::Touch* touch = engine::TheInput().Find(0);
    // Only the frame in which touch 0 begins counts, so holding or moving the finger does not
    // light lanes again.
    if (!touch || touch->phase != engine::TouchPhase::Began) return;
    const engine::Vec3 place = _gamePlayCore->cam->ScreenToWorld({touch->position, 0});
    PlayEffect(CalculateLaneIndex(place), _gamePlayCore->perfectLine->Position().y, true);
}

// --- accuracy

void AccuracyVFXController::Construct(ThemeShop* themeShop) { _themeShop = themeShop; }

void AccuracyVFXController::OnCreated() {
    for (auto& [precision, pool] : _vfxPoolData) {
        // The copies are made in advance and hidden, which is how Take recognises a free one.
        for (int i = 0; pool.Prefab && i < _vfxPoolSize; ++i) Show(Grow(pool), false);
    }
}

void AccuracyVFXController::OnEnabled() {
    Listen(NoteHitPrecisionLogic::OnHitPrecisionDetermined(), {this, &AccuracyVFXController::OnJudged});
    if (_themeShop) Listen(*_themeShop, _themeShop->OnThemeLoaded, {this, &AccuracyVFXController::OnThemeLoaded});
}

void AccuracyVFXController::OnThemeLoaded() {
    // Kept until the next theme is loaded, so a judgement does not have to search the list.
    _ignore = std::ranges::count(_ignoreThemes, _themeShop->GetCurrentThemeID()) != 0;
}

void AccuracyVFXController::OnJudged(int lane, HitPrecision precision) {
    if (_ignore || !CheckIsPassStreak(precision) || !Singleton::FeatureConfig().TapAccuracyVFX.IsEnabled()) return;
    const GamePlayCore& core = GamePlayCore::Instance();
    // Nothing is taken without a perfect line, since Take may have to create a copy.
    const auto effect = core.perfectLine ? Take(precision) : nullptr;
    if (!effect) return;
    const engine::Vec3 line = core.perfectLine->Position();
    effect->Owner().SetPosition({core.GetXByLane(lane), line.y, line.z});
    effect->Owner().SetRotation({1, 0, 0, 0});
    // Switching the copy on also marks it as taken.
    ShowAndPlay(effect);
    StartStep(ReturnLater(effect));
}

engine::Ref<engine::Particles> AccuracyVFXController::Take(HitPrecision precision) {
    const auto found = _vfxPoolData.find(precision);
    if (found == _vfxPoolData.end()) return nullptr;
    for (const auto& effect : found->second.Pool) {
        if (!effect->Owner().OwnActive()) return effect;
    }
    // When all copies are busy the pool grows. With the default size and duration, a sixth hit of
    // one precision within two seconds adds a copy, which then stays in the pool.
    return found->second.Prefab ? Grow(found->second) : nullptr;
}

engine::Ref<engine::Particles> AccuracyVFXController::Grow(VFXPoolData& pool) {
    return pool.Pool.emplace_back(engine::Copy(pool.Prefab->Owner(), &Owner()).Get<engine::Particles>());
}

// Takes the reference by value, so it stays valid through the wait. The copy is freed after
// _vfxDuration, whether or not its particles have finished.
engine::Routine AccuracyVFXController::ReturnLater(engine::Ref<engine::Particles> effect) {
    co_await engine::Seconds(_vfxDuration);
    Show(effect, false);
}

}  // namespace game
