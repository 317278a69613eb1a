#include "game/effects/tap/BurstEffects.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/effects/Showing.h"
#include "game/kit/Singleton.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/flick/TileAllLaneFlick.h"
#include "game/tiles/special/FlickArrowsScaling.h"

namespace game {
namespace {

TileBase* TileOf(const TapEffectInput& data) {
    auto* const* tile = std::get_if<TileBase*>(&data);
    return tile ? *tile : nullptr;
}

}  // namespace

void AllLaneFlickEffect::SetUp(const TapEffectInput& data) {
    const auto* tile = dynamic_cast<TileAllLaneFlick*>(TileOf(data));
    if (!tile) return;
    _currentDirection = GetNoteDirection(*tile->noteData);
    if (_flickArrowsScaling) _flickArrowsScaling->Setup();
}

engine::Routine AllLaneFlickEffect::Blow() {
    co_await engine::NextFrame();
    if (const auto gust = _flickEffects[_currentDirection]) {
        gust->Play();
        co_await engine::Until([gust] { return !IsAlive(gust); });
    }
    Complete();
}

void AllLaneFlickEffect::ResetState() {
    if (_flickArrowsScaling) _flickArrowsScaling->Reset();
    Owner().SetActive(false);
}

void AllLaneStrongTapEffect::SetUp(const TapEffectInput& data) {
    auto* const* sprite = std::get_if<engine::SpriteRenderer*>(&data);
    if (!sprite || !*sprite) return;
    const engine::Entity& tile = (*sprite)->Owner();
    Owner().SetPosition(tile.Position());
    Owner().SetRotation(tile.Rotation());
    Owner().SetLocalScale(tile.LocalScale());
    (*sprite)->color.a = 0;
}

void AllLaneStrongTapEffect::PlayEffect(float duration) {
    if (_particleSystem) _particleSystem->Play();
    Start(CompleteAfter(engine::RealSeconds(duration)));
}

void AllLaneStrongTapEffect::ResetState() {
    StopAndClear(_particleSystem);
    Owner().SetActive(false);
}

void CollectTapEffect::SetUp(const TapEffectInput& data) {
    if (const TileBase* tile = TileOf(data))
        Owner().SetPosition(tile->Position() + engine::Vec3(0, tile->tileSizeY / 2, 0));
}

engine::Routine CollectTapEffect::Sparkle() {
    ShowAndPlay(_particleSystem);
    co_await engine::Until([this] { return !IsAlive(_particleSystem); });
    Complete();
}

void CollectTapEffect::ResetState() {
    Show(_particleSystem, false);
    Owner().SetActive(false);
}

void MoodChangeTapEffect::SetUp(const TapEffectInput& data) {
    if (const TileBase* tile = TileOf(data)) Owner().SetPosition(tile->Position());
}

void EdgeBurstTapEffect::SetUp(const TapEffectInput& data) {
    const float* height = std::get_if<float>(&data);
    if (!height) return;
    const engine::Vec3 half(0, *height / 2, 0);
    if (_topEffect) _topEffect->SetPosition(Owner().Position() + half);
    if (_bottomEffect) _bottomEffect->SetPosition(Owner().Position() - half);
}

void EdgeBurstTapEffect::PlayEffect(float duration) {
    if (!IsShown()) return Complete();
    for (const auto& particles : _particleSystems) ShowAndPlay(particles);
    StartStep(CompleteAfter(engine::RealSeconds(duration)));
}

void EdgeBurstTapEffect::ResetState() {
    for (const auto& particles : _particleSystems) Show(particles, false);
    Owner().SetActive(false);
}

bool StrongTapEffect::IsShown() const { return Singleton::FeatureConfig().StrongNote.Config().IsEnableEffect; }

bool FeverTapEffect::IsShown() const {
    const FeverModeConfig& fever = Singleton::FeatureConfig().FeverMode.Config();
    return fever.IsEnableEffect && !(_themeManager && fever.IsThemeExcluded(_themeManager->GetCurrentThemeID()));
}

}  // namespace game
