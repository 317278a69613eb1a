// Tap effects that burst once where a tile was hit, and then finish by themselves.
#pragma once
#include "game/effects/tap/TapEffects.h"
#include "game/kit/container/Injected.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/flick/FlickDirection.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

class FlickArrowsScaling;

// A gust across all lanes, the way the tile was flicked.
class AllLaneFlickEffect : public GamePlayTapEffect {
public:
    engine::Ref<FlickArrowsScaling> _flickArrowsScaling;
    std::map<FlickDirection, engine::Ref<engine::Particles>> _flickEffects;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override { Start(Blow()); }
    void ResetState() override;
    DESCRIBED(AllLaneFlickEffect, _flickArrowsScaling, _flickEffects)

private:
    engine::Routine Blow();
    FlickDirection _currentDirection = FlickDirection::UP;
};

// The burst that takes the place of a strong tile across all lanes.
class AllLaneStrongTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Particles> _particleSystem;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override;
    void ResetState() override;
    DESCRIBED(AllLaneStrongTapEffect, _particleSystem)
};

// The sparkle of a collected note. It is over when its particles are.
class CollectTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Particles> _particleSystem;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override { Start(Sparkle()); }
    void ResetState() override;
    DESCRIBED(CollectTapEffect, _particleSystem)

private:
    engine::Routine Sparkle();
};

// Shows the content of its template at a tile that changes the mood.
class MoodChangeTapEffect : public GamePlayTapEffect {
public:
    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override { Start(CompleteAfter(engine::Seconds(duration))); }
    void ResetState() override { Owner().SetActive(false); }
    DESCRIBED(MoodChangeTapEffect)
};

// Two bursts, at the upper and the lower edge of a tile. They last real seconds, whatever the game's time does.
class EdgeBurstTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Entity> _topEffect, _bottomEffect;
    std::vector<engine::Ref<engine::Particles>> _particleSystems;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override;
    void ResetState() override;
    DESCRIBED(EdgeBurstTapEffect, _topEffect, _bottomEffect, _particleSystems)

protected:
    virtual bool IsShown() const = 0;
};

class StrongTapEffect : public EdgeBurstTapEffect {
public:
    DESCRIBED(StrongTapEffect)

private:
    bool IsShown() const override;
};

class FeverTapEffect : public EdgeBurstTapEffect, public Injected<FeverTapEffect> {
public:
    void Construct(IThemeManager* themeManager) { _themeManager = themeManager; }
    DESCRIBED(FeverTapEffect)

private:
    bool IsShown() const override;
    engine::Ref<IThemeManager> _themeManager;
};

}  // namespace game
