#pragma once
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

class ThemeShop;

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
