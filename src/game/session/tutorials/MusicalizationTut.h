#pragma once
#include <queue>

#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/session/tutorials/MusicTut.h"
#include "game/themes/core/ThemeServices.h"

namespace engine {
class Image;
}

namespace game {

void RememberAsTaught(MusicTut tutorial);  // in the preferences, which the caller saves

// Explains new kinds of tiles before the song, a page each. A page can be closed after a second.
class MusicalizationTut : public engine::Component, public Injected<MusicalizationTut> {
public:
    engine::Ref<engine::Image> backgroundImage;
    std::map<MusicTut, engine::Ref<engine::Entity>> pages;
    engine::Ref<engine::Entity> gotIt;  // seen when it can be closed

    void Construct(const IThemeManager* themeManager) { themeManager_ = themeManager; }
    // `finalCallBack` runs when the last one is closed.
    void ShowTuts(std::queue<int> tutorials, engine::Delegate<void()> finalCallBack);
    void ShowTut(int tut, engine::Delegate<void()> callBack);
    void OnCloseClick();

    DESCRIBED(MusicalizationTut, backgroundImage, pages, gotIt, OnCloseClick)

private:
    engine::Routine AllowClosing();
    void HidePages() const;
    MusicTut PageOf(MusicTut tutorial) const;
    engine::Ref<const IThemeManager> themeManager_;
    engine::Delegate<void()> cbAfterClose_;
    bool okToClose_ = false;
};

}  // namespace game
