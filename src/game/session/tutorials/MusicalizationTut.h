#pragma once
#include <queue>

#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/session/tutorials/MusicTut.h"

namespace engine {
class Image;
}

namespace game {

class IThemeManager;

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
    const IThemeManager* themeManager_ = nullptr;
    engine::Delegate<void()> cbAfterClose_;
    bool okToClose_ = false;
};

}  // namespace game
