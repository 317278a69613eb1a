/*
 * Declares the component that answers a judged hit with effects and keeps those effects for reuse.
 * GetTapEffect returns what a hit spawned, and each entry pairs the effect with data that may be
 * absent. Completion of a tile and the end of play both lead to StopLongNoteIdleEffects, because a
 * burning long note does not finish by itself. An effect that does finish is reset, not destroyed,
 * so its object can serve a later hit.
 */
#pragma once
#include "game/effects/tap/TapEffects.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"

namespace game {

class CosmeticController;
class LongNoteHoldIdleEffect;

// Decides which effects a judged hit gets, takes them from one pool per kind and plays them. Flags and the theme's
// answers are cached, so that a hit costs only look-ups.
class GameplayTapEffectController : public Listener, public Injected<GameplayTapEffectController> {
public:
    struct Spawned {
        engine::Ref<GamePlayTapEffect> effect;
        std::optional<TapEffectData> data;
    };

    engine::Ref<GameplayTapEffectConfig> _config;
    engine::Ref<engine::Entity> _parentTransform;
    std::map<TapEffectType, int> _prewarmCounts;  // one of each kind that is not named

    void Construct(CosmeticController* cosmeticController, Container& objectResolver, IThemeManager* themeManager);
    void Init();
    std::vector<Spawned> GetTapEffect(const OnTileHit_PointerDownArgs& args);
    Spawned SpawnNewTapEffect(TapEffectType type, const TapEffectInput& setupData);
    TapEffectSetupData CreateShortTileEffectData(const OnTileHit_PointerDownArgs& args) const;
    void StopLongNoteIdleEffects(bool endAbruptly);

    static bool IsUsingExplosionTapEffect();
    static bool IsUsingLongNoteIdleEffect();
    bool IsUsingConvergenceEffect() const;
    // Indexing creates an empty pool for a kind that has none yet, which is why this cannot be
    // const. The returned list changes as the pool grows, so do not keep iterators into it.
    const std::vector<engine::Ref<GamePlayTapEffect>>& Pool(TapEffectType type) { return _gameplayTapEffectPool[type]; }
    DESCRIBED(GameplayTapEffectController, _config, _parentTransform, _prewarmCounts)

private:
    void OnFirstFrame() override;
    void OnDisabled() override {}  // it listens for as long as it lives
    // Disabling leaves the listeners in place, so they have to be dropped here.
    void OnDestroyed() override { StopListening(); }
    void SubscribeEvents();
    void UpdateCachedConfigs();
    bool ShowsMoodChange() const;
    GamePlayTapEffect* GetEffectObject(TapEffectType type);
    GamePlayTapEffect* CreateNewEffectObject(TapEffectType type);
    void ClearPool();
    void OnHit(const OnTileHit_PointerDownArgs& args);
    void OnReleased(TileBase& tile, engine::Vec3);
    void OnCompleted(TileBase&) { StopLongNoteIdleEffects(false); }
    void OnPlayOver() { StopLongNoteIdleEffects(false); }
    // For the effects in HoldEffects.cpp, ResetState also switches their entity off.
    void OnEffectComplete(GamePlayTapEffect& effect) { effect.ResetState(); }

    engine::Ref<CosmeticController> _cosmeticController;
    Container* _objectResolver = nullptr;
    engine::Ref<IThemeManager> _themeManager;

    GameplayTapEffectConfig _mergedConfig;
    std::map<TapEffectType, std::vector<engine::Ref<GamePlayTapEffect>>> _gameplayTapEffectPool;
    std::vector<engine::Ref<LongNoteHoldIdleEffect>> _holdIdleEffects;
    std::vector<TapEffectType> _cachedExcludedTapEffectTypes;
    // Until the caches are first filled, the optional effects count as disabled.
    bool _cachedIsNotNewDefaultTheme = true, _cachedIsTapExplosionEnabled = false, _cachedIsHoldParticleEnabled = false;
    bool _cachedIsConvergenceEffectEnabled = false, _cachedIsSnapPerfectZoneEnabled = false;
    engine::Color _cachedShortTileColor;
};

}  // namespace game
