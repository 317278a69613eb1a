#pragma once
#include "engine/scene/Component.h"

namespace game {

class TileStart;

class IThemeManager {
public:
    virtual ~IThemeManager() = default;
    virtual std::string GetCurrentThemeID() const = 0;
};

struct ThemeUnlockRequestSignal {};  // a new theme may be given now

// Where themes are chosen before a play. It has none to offer yet.
class ThemeShop : public engine::Component, public IThemeManager {
public:
    engine::Ref<TileStart> startTile;  // its own, which may take the place of the theme's

    static std::string& CurrentThemeID();
    std::string GetCurrentThemeID() const override { return CurrentThemeID(); }
    void Hide() const { Owner().SetActive(false); }

    DESCRIBED(ThemeShop, startTile)
};

}  // namespace game
