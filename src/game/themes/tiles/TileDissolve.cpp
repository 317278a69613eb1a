#include "game/themes/tiles/TileDissolve.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/space/BoxCollider.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeConfig.h"
#include "game/themes/core/ThemeController.h"
#include "game/tiles/TileOverlay.h"
#include "game/tiles/TileSignals.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

// How a dissolving tile looks.
class LongTileDissolveStrategy {
public:
    explicit LongTileDissolveStrategy(TileLongDefault& tile) : tile_(tile) {}
    virtual ~LongTileDissolveStrategy() = default;

    virtual void OnStartDissolve(engine::Vec3 touch) { _yOffset = touch.y - tile_.Position().y; }
    virtual void UpdateDissolveVisuals(float remaining, engine::Vec3 finger) = 0;
    virtual void OnStopDissolve() = 0;
    virtual void Reset() {}

protected:
    TileLongDefault& tile_;
    float _yOffset = 0;  // of the touch above the tile's foot
};

namespace {

// The tile shrinks, and the point that was touched stays under the finger.
class LongTileSizeBasedDissolveStrategy final : public LongTileDissolveStrategy {
public:
    using LongTileDissolveStrategy::LongTileDissolveStrategy;

    void OnStartDissolve(engine::Vec3 touch) override {
        LongTileDissolveStrategy::OnStartDissolve(touch);
        _originalLength = tile_.spriteLong->Size().y;
        if (tile_.spriteLine) _lineLengthOffset = _originalLength - tile_.spriteLine->Size().y;
        if (tile_.attachedOverlay) {
            _overlayYOffset = tile_.attachedOverlay->Owner().Position().y - (tile_.Position().y + _originalLength);
        }
    }

    void UpdateDissolveVisuals(float remaining, engine::Vec3 finger) override {
        const float height = _originalLength * remaining;
        TovHelpers::SetY(tile_.Owner(), finger.y - _yOffset);
        SetHeight(*tile_.spriteLong, height);
        if (tile_.spriteLine) SetHeight(*tile_.spriteLine, height - _lineLengthOffset);
        if (tile_.attachedOverlay) {
            TovHelpers::SetY(tile_.attachedOverlay->Owner(), tile_.Position().y + height + _overlayYOffset);
        }
    }

    void OnStopDissolve() override { SetHeight(*tile_.spriteLong, 0); }

private:
    static void SetHeight(engine::SpriteRenderer& part, float height) {
        part.size = {part.Size().x, std::max(height, 1e-4f)};  // 0 would be its picture's own
    }
    float _originalLength = 0, _lineLengthOffset = 0, _overlayYOffset = 0;
};

// The tile stays as it is, and a shader hides what the finger has passed.
class LongTileShaderDissolveStrategy final : public LongTileDissolveStrategy {
public:
    using LongTileDissolveStrategy::LongTileDissolveStrategy;

    void UpdateDissolveVisuals(float, engine::Vec3 finger) override { Wipe(finger.y + _yOffset); }
    void OnStopDissolve() override { tile_.spriteLong->color.a = 1; }
    void Reset() override { Wipe(0); }

private:
    void Wipe(float y) const {
        engine::Material& material = tile_.spriteLong->OwnMaterial();
        if (!material.Has("_WipeYpos")) material.SetShader("Wipe");
        material.Set("_WipeYpos", y);
    }
};

}  // namespace

bool TileDissolveEffectHandler::ShouldUseDissolve(const TileLongDissolveConfig& config) {
    if (config.dissolveOverrideMode != DissolveOverrideMode::UseFeatureConfig) {
        return config.dissolveOverrideMode == DissolveOverrideMode::Always;
    }
    return Singleton::FeatureConfig().NewUIXLongNote.IsEnabled();
}

TileLongDissolveConfig TileDissolveEffectHandler::ConfigOfTheme(const TileLongDissolveConfig& otherwise) {
    const auto* cosmetics = engine::TheWorld().FindAny<CosmeticController>();
    const ThemeConfig* config = cosmetics && cosmetics->dataTheme ? cosmetics->dataTheme->GetThemeConfig() : nullptr;
    return config ? config->_tileLongDissolveConfig.value_or(otherwise) : otherwise;
}

void TileDissolveEffectHandler::Initialize(SignalBus* signalBus, const TileLongDissolveConfig& config) {
    _signalBus = signalBus;
    _tileLongDefault = Owner().Get<TileLongDefault>();
    if (!_tileLongDefault) return SetEnabled(false);
    TileLongDefault& tile = *_tileLongDefault;
    tile.OnDoHitEffect += {this, &TileDissolveEffectHandler::OnDissolveStart};
    tile.OnDragUpdate += {this, &TileDissolveEffectHandler::OnDissolveDragUpdate};
    tile.OnUpdate += {this, &TileDissolveEffectHandler::OnDissolveUpdate};
    tile.OnEndHitEffect += {this, &TileDissolveEffectHandler::OnDissolveStop};
    tile.TileLongDefault_OnPointerUp += {this, &TileDissolveEffectHandler::Complete};
    tile.OnGetDissolveCompletePercent = {this, &TileDissolveEffectHandler::GetCompletePercent};
    if (config.dissolveEffectType == DissolveEffectType::ShaderDissolve) {
        _dissolveStrategy = std::make_shared<LongTileShaderDissolveStrategy>(tile);
    } else {
        _dissolveStrategy = std::make_shared<LongTileSizeBasedDissolveStrategy>(tile);
    }
}

void TileDissolveEffectHandler::OnEnabled() {
    isOwed_ = false;
    if (_dissolveStrategy) _dissolveStrategy->Reset();
}

float TileDissolveEffectHandler::GetCompletePercent() const {
    if (!_isActive || _noteDuration <= 0) return 0;
    return std::clamp(static_cast<float>(engine::TheClock().time - _holdStartTime) / _noteDuration, 0.0f, 1.0f);
}

void TileDissolveEffectHandler::OnDissolveStart(engine::Vec3 worldPosition) {
    // The tile also shows its hit effect when it is completed; that starts nothing.
    if (_isActive || isCompleting_) return;
    SetEnabledIfNotNull(_tileLongDefault->spriteCircle, false);
    if (_signalBus) _signalBus->Fire(StartCameraZoomSignal{.ZoomInPercentage = 0.95f, .Duration = 3});
    finger_.Press(worldPosition);
    _holdStartTime = engine::TheClock().time;
    _noteDuration = _tileLongDefault->noteData->durationScaleApplied / _tileLongDefault->currentScale;
    endY_ = _tileLongDefault->GetYTop();
    footY_ = _tileLongDefault->Position().y;
    boxesUp_ = 0;
    _dissolveStrategy->OnStartDissolve(worldPosition);
    _isActive = isOwed_ = true;
}

void TileDissolveEffectHandler::OnDissolveDragUpdate(const engine::PointerEvent& event) {
    if (_isActive) finger_.MoveTo(event.current.screen);
}

// It is done where it would be in other themes, even if all of it was eaten before: a theme must not change the score.
void TileDissolveEffectHandler::OnDissolveUpdate(engine::Vec3 pressed) {
    if (!_isActive) return;
    if (_noteDuration > 0) _dissolveStrategy->UpdateDissolveVisuals(1 - GetCompletePercent(), finger_.Place());
    PlaceBoxes(_tileLongDefault->FingerPlace().y - pressed.y);
    if (endY_ <= pressed.y + _tileLongDefault->distanFillNoteWithTouch) Complete();
}

// The boxes stay while the tile moves, and only rise with what lies under a resting finger when the camera zooms in: so
// a finger slips off the tile where it would in other themes.
void TileDissolveEffectHandler::PlaceBoxes(float rise) {
    const float up = footY_ - _tileLongDefault->Position().y + rise;
    const float step = up - std::exchange(boxesUp_, up);
    for (auto* box :
         {_tileLongDefault->hit_box.Get(), _tileLongDefault->spriteLong->Owner().Get<engine::BoxCollider>()}) {
        if (box) box->SetOffset(box->Offset() + engine::Vec2(0, step / box->Owner().WorldScale().y));
    }
}

void TileDissolveEffectHandler::OnDissolveStop() {
    if (!std::exchange(_isActive, false)) return;
    if (_signalBus) _signalBus->Fire(StopCameraZoomSignal{.Duration = 0.1f});
    _dissolveStrategy->OnStopDissolve();
}

void TileDissolveEffectHandler::Complete() {
    if (!std::exchange(isOwed_, false)) return;
    OnDissolveStop();
    TovHelpers::SetY(_tileLongDefault->Owner(), footY_);
    PlaceBoxes(0);
    isCompleting_ = true;
    _tileLongDefault->OnHitCompleted();
    isCompleting_ = false;
    _dissolveStrategy->OnStopDissolve();
}

}  // namespace game
