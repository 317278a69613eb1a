/*
 * Picks and measures a theme's tap sounds, and lets two provider bases answer from whatever config
 * their subclass returns. A null Config() is allowed: each answer then falls back to a default
 * colour, a null pointer or an empty collection.
 */
#include "game/themes/core/ThemeConfig.h"

#include "engine/sound/Clip.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/combo/ComboVisualHandler.h"
#include "game/effects/tap/TapEffects.h"
#include "game/kit/Singleton.h"
#include "game/kit/media/DSPHelper.h"

namespace game {

const MoodSounds& ThemeConfig::GetActiveSFXDictionary() const {
    return Singleton::FeatureConfig().MoodChangeVFX.Config().UseOldSFX ? _tapSFXDictOld : _tapSFXDict;
}

void ThemeConfig::CacheTapSFXAudioVariables() {
    // Both sets are measured, not just the active one, so GetActiveSFXDictionary can return either
    // with its loudness filled in. An entry without a clip keeps its old values.
    for (MoodSounds* sounds : {&_tapSFXDict, &_tapSFXDictOld}) {
        for (auto& [mood, sound] : *sounds) {
            if (!sound.Clip) continue;
            sound.bsOffset = 0;
            sound.Average_dBs = DSPHelper::CalculateAverageDB(*sound.Clip, _tapSFXSampleRange.x, _tapSFXSampleRange.y);
        }
    }
}

engine::Color TapEffectsOfConfig::GetTapEffectColor(TapEffectType) const {
    return Config() ? Config()->_tapEffectColor : engine::Color();
}

GameplayTapEffectConfig* TapEffectsOfConfig::GetTapEffectConfig() const {
    return Config() ? Config()->_tapEffectConfig.Get() : nullptr;
}

std::vector<TapEffectType> TapEffectsOfConfig::GetExcludedTapEffectTypes() const {
    return Config() ? Config()->_excludedTapEffectTypes : std::vector<TapEffectType>();
}

const MoodSounds& SoundsOfConfig::GetMoodChangeSFX() const {
    // The result is a reference, so the empty answer must outlive the call.
    static const MoodSounds none;
    return Config() ? Config()->GetActiveSFXDictionary() : none;
}

engine::Clip* SoundsOfConfig::GetStartBtnSound() const { return Config() ? Config()->_startBtnSound.Get() : nullptr; }

engine::Clip* SoundsOfConfig::GetSongFinishSound() const {
    return Config() ? Config()->_songFinishSound.Get() : nullptr;
}

}  // namespace game
