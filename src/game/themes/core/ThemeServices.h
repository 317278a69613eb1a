#pragma once
// What the rest of the play asks of themes.
#include "engine/base/math/Math.h"
#include "game/themes/MoodChangeTapAudioData.h"

namespace engine {
class Clip;
class Entity;
}  // namespace engine

namespace game {

class GameplayTapEffectConfig;
class ThemeController;
enum class TapEffectType : int;

// Says which theme the play wears. A service of the play's scope.
class IThemeManager {
public:
    virtual ~IThemeManager() = default;
    virtual std::string GetCurrentThemeID() const = 0;
    virtual bool IsDarkTheme(std::string_view themeId) const = 0;
    virtual bool IsDynamicBackgroundTheme() const = 0;
};

// Gives the template of what is seen when the mood changes. A service of the play's scope.
class IThemeMoodProvider {
public:
    virtual ~IThemeMoodProvider() = default;
    virtual engine::Entity* GetThemeMoodObject() = 0;
};

// A theme that has a say in the effects of taps.
class IThemeTapEffectProvider {
public:
    virtual ~IThemeTapEffectProvider() = default;
    virtual engine::Color GetTapEffectColor(TapEffectType type) const = 0;
    virtual GameplayTapEffectConfig* GetTapEffectConfig() const = 0;  // null: the usual effects
    virtual std::vector<TapEffectType> GetExcludedTapEffectTypes() const = 0;
};

// A theme that brings sounds of its own. What it lacks is empty or null.
class IThemeSFXProvider {
public:
    virtual ~IThemeSFXProvider() = default;
    virtual const MoodSounds& GetMoodChangeSFX() const = 0;
    virtual engine::Clip* GetStartBtnSound() const = 0;
    virtual engine::Clip* GetSongFinishSound() const = 0;
};

struct ApplyThemeSignal {
    engine::Ref<ThemeController> Theme;
};

struct ThemeUnlockRequestSignal {};  // a theme may be given now
struct ThemeUnlockCompletedSignal {
    std::string ThemeId;
};

}  // namespace game
