#pragma once
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listening.h"
#include "game/themes/MoodChangeTapAudioData.h"

namespace engine {
class Particles;
class TextRenderer;
}  // namespace engine

namespace game {

class GamePlayCore;
class SignalBus;
struct ReplaySignal;

// A tile to drum on. It stops at the perfect line for as long as its note lasts, counts the taps that are still wanted,
// and bursts in the end.
class TileSpam : public TileBase, public Injected<TileSpam>, protected Listening {
public:
    enum class VisualVariantType : std::uint8_t { Default, Fire, Other };

    VisualVariantType _visualVariant = VisualVariantType::Default;
    engine::Ref<engine::TextRenderer> _tapCountText;
    float _scaleX = 4;                     // lanes
    float _autoTapIntervalMultiplier = 1;  // when it plays itself
    int _noteTimeUnitCutoffCount = 1;      // tiles' times by which it ends before its note
    engine::Ref<engine::Entity> mainLook;
    engine::Ref<engine::Particles> _idleVFX, _onTapVFX, _finalExplosionVFX;
    MoodChangeTapAudioData _tapSFX, _explosionSFX;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    VisualVariantType VisualVariant() const { return _visualVariant; }
    bool IsInTapPhase() const { return _isInTapPhase; }
    bool ShouldBeCountedForProgress() const { return _currentTapCount == 0; }
    int MissingTaps() const { return _maxTapCount - _currentTapCount; }

    void Setup(const NotePtr& note, const Place& place) override;
    void SetBoxSize(float, float, float) override {}  // it can be touched where its template says
    void SetSize(float sizeX, float sizeY) override;
    void Hit(Vec3 worldPosition) override;
    void OnUnused() override;

    DESCRIBED(TileSpam, _visualVariant, _tapCountText, _scaleX, _autoTapIntervalMultiplier, _noteTimeUnitCutoffCount,
              mainLook, _idleVFX, _onTapVFX, _finalExplosionVFX, _tapSFX, _explosionSFX)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    void CalculateTapRequirements();
    void ShowCount() const;
    void TrackTapCount(Vec3 tapWorldPosition);
    void LogTaps(const char* event) const;
    void PlaySFX(const MoodChangeTapAudioData& sound) const;
    void StayOnScreen();
    void GoBackToItsNote();
    void ReturnToField();
    void StopIdle();
    engine::Routine TapByItself();
    void TriggerFinalHitEffect();
    engine::Routine Explode();

    void OnLostByClick(TileBase& tile, Vec3) { OnLost(tile); }
    void OnLost(TileBase& tile);
    void OnPlayGoesOn() { SetEnableHitbox(true); }  // a revived song may wait for a tap on it
    void OnReplay(const ReplaySignal&);

    SignalBus* _signalBus = nullptr;
    engine::Ref<GamePlayCore> core_;
    engine::Ref<engine::Entity> field_;  // where it stands while it is not bound to the screen
    Vec3 placeOfNote_{0};                // its place on the field when it came to the line
    engine::Started tapping_, exploding_;
    int _maxTapCount = 0, _currentTapCount = 0;
    float _maxDuration = 0, _currentElapsedTime = 0;  // seconds on the line
    bool _isInTapPhase = false;
    bool _isDurationExpired = false;
    bool isIdle_ = false;
    bool isOnLine_ = false;
};

DESCRIBED_ENUM(TileSpam::VisualVariantType, Default, Fire, Other)

}  // namespace game
