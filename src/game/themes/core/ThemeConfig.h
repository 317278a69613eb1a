#pragma once
#include "engine/scene/Component.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/long/TileLongDissolveConfig.h"

namespace game {

class ComboVisualHandler;

// A theme's tuning: its effects, combo visuals and sounds. It stands beside the controller, so that a theme is one
// file.
class ThemeConfig : public engine::Component {
public:
    std::vector<TapEffectType> _excludedTapEffectTypes;
    engine::Vec2 ScoreIngameOffset{0};
    std::optional<TileLongDissolveConfig> _tileLongDissolveConfig;
    engine::Ref<ComboVisualHandler> _comboVisualHandler;
    engine::Ref<engine::Entity> _comboEffect;
    engine::Ref<GameplayTapEffectConfig> _tapEffectConfig;
    engine::Color _tapEffectColor;
    MoodSounds _tapSFXDict, _tapSFXDictOld;
    engine::Vec2 _tapSFXSampleRange{0, 0.8f};  // seconds of a clip that say how loud it is
    engine::Ref<engine::Clip> _startBtnSound, _songFinishSound;

    const MoodSounds& GetActiveSFXDictionary() const;
    void CacheTapSFXAudioVariables();  // measures every tap sound anew

    DESCRIBED(ThemeConfig, _excludedTapEffectTypes, ScoreIngameOffset, _tileLongDissolveConfig, _comboVisualHandler,
              _comboEffect, _tapEffectConfig, _tapEffectColor, _tapSFXDict, _tapSFXDictOld, _tapSFXSampleRange,
              _startBtnSound, _songFinishSound, CacheTapSFXAudioVariables)
};

// Answers the questions about tap effects from a theme's config.
class TapEffectsOfConfig : public IThemeTapEffectProvider {
public:
    engine::Color GetTapEffectColor(TapEffectType type) const override;
    GameplayTapEffectConfig* GetTapEffectConfig() const override;
    std::vector<TapEffectType> GetExcludedTapEffectTypes() const override;

protected:
    virtual const ThemeConfig* Config() const = 0;
};

// Answers the questions about sounds from a theme's config.
class SoundsOfConfig : public IThemeSFXProvider {
public:
    const MoodSounds& GetMoodChangeSFX() const override;
    engine::Clip* GetStartBtnSound() const override;
    engine::Clip* GetSongFinishSound() const override;

protected:
    virtual const ThemeConfig* Config() const = 0;
};

}  // namespace game
