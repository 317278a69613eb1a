// Effects that belong to a lane of the perfect line rather than to a tile.
#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace game {

class GamePlayCore;
class ThemeShop;

// A bar of light that shoots up one lane, with a thin border at either edge.
class LaneTapEffect : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _mainSpriteRenderer;
    engine::Ref<engine::Entity> _leftBorder, _rightBorder;
    float _scaleXBorder = 0.07f, _opacityBorder = 0.5f;
    float _timeEffect = 0.1f;  // seconds

    void PlayEffect();
    void StopEffect();
    void SetPosition(engine::Vec3 position) const { Owner().SetPosition(position); }
    void SetYPosition(float y) const;
    void SetSize(float sizeX) const;
    DESCRIBED(LaneTapEffect, _mainSpriteRenderer, _leftBorder, _rightBorder, _scaleXBorder, _opacityBorder, _timeEffect)

private:
    void OnCreated() override { Light(0); }
    engine::Tween LightTo(float level);
    void Light(float level);
    float level_ = 0;  // all six values go together, from 0 to 1
};

// Lights the lane of each pressed tile, and of any fresh touch.
class LaneTapEffectController : public Listener {
public:
    engine::Ref<LaneTapEffect> _laneTapEffectPrefab;
    engine::Ref<engine::Entity> _parentTransform;

    void PlayEffect(int laneIndex, float yPosition, bool isAutoStop) const;
    void StopEffect(int laneIndex) const;
    int CalculateLaneIndex(engine::Vec3 position) const;  // -1 beside the field
    DESCRIBED(LaneTapEffectController, _laneTapEffectPrefab, _parentTransform)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnLaneSizeCalculated();
    void OnTileHit(TileBase& tile, engine::Vec3);
    void OnTileHitUp(TileBase& tile, engine::Vec3) { OnTileHitcomplete(tile); }
    void OnTileHitcomplete(TileBase& tile);

    engine::Ref<GamePlayCore> _gamePlayCore;
    std::vector<engine::Ref<LaneTapEffect>> _laneTapEffects;
    float laneWidth = 0;
};

// Plays a pooled burst on the perfect line, in the lane of each Perfect or Great tap.
class AccuracyVFXController : public Listener, public Injected<AccuracyVFXController> {
public:
    struct VFXPoolData {
        engine::Ref<engine::Particles> Prefab;
        std::vector<engine::Ref<engine::Particles>> Pool;
        DESCRIBED(VFXPoolData, Prefab)
    };

    std::map<HitPrecision, VFXPoolData> _vfxPoolData;
    int _vfxPoolSize = 5;
    float _vfxDuration = 2;  // seconds until a copy is free again
    std::vector<std::string> _ignoreThemes;

    void Construct(ThemeShop* themeShop);
    DESCRIBED(AccuracyVFXController, _vfxPoolData, _vfxPoolSize, _vfxDuration, _ignoreThemes)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnThemeLoaded();
    void OnJudged(int lane, HitPrecision precision);
    engine::Ref<engine::Particles> Take(HitPrecision precision);
    engine::Ref<engine::Particles> Grow(VFXPoolData& pool);
    engine::Routine ReturnLater(engine::Ref<engine::Particles> effect);

    engine::Ref<ThemeShop> _themeShop;
    bool _ignore = false;
};

}  // namespace game
