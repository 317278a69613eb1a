#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/ui/widgets/screen/DetectNotchScreen.h"

namespace engine {
class Animator;
class Graphic;
}  // namespace engine

namespace game {

class MenuBtnControll;

// Arranges the older bottom bar for screens with a notch, where its buttons are animated and have backgrounds.
class MenuButtonBarX : public engine::Component {
public:
    // A button with the objects of its two layouts, the plain one first.
    struct Tab {
        engine::Ref<MenuBtnControll> button;
        engine::Ref<engine::Animator> animator;
        std::vector<engine::Ref<engine::Entity>> layouts;
        engine::Ref<engine::Graphic> background;
        DESCRIBED(Tab, button, animator, layouts, background)
    };
    bool AlwaysActive = false;  // the notch layout on every screen
    Tab SongList, Social, Online;
    engine::Ref<engine::Graphic> ActiveBarGo;
    NotchScreenOrientaton GameOrientation = NotchScreenOrientaton::Portrait;
    engine::Ref<MenuBtnControll> btnSearchConl, btnOnlineConl, btnSonglistConl;  // of another layout: hidden
    bool IsNotchScreen = false;

    void SetTab(MergeSceneType type) const;
    void OnSongListClick() const { Choose(&SongList, SongList); }
    void OnSocialClick() const { Choose(&Social, Social); }
    void OnOnlineClick() const { Choose(&Online, Online); }
    void OnSearchClick() const { Choose(nullptr, Online); }
    void SetAlphaBackground(float songList, float social, float online) const;
    DESCRIBED(MenuButtonBarX, AlwaysActive, SongList, Social, Online, ActiveBarGo, GameOrientation, btnSearchConl,
              btnOnlineConl, btnSonglistConl, OnSongListClick, OnSocialClick, OnOnlineClick, OnSearchClick)

private:
    void OnFirstFrame() override;
    void Choose(const Tab* active, const Tab& lit) const;
};

// Picks the layout of the older top bar: the first without a notch, the second with one.
class MenuTopBarX : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> GroupLevelGos;
    NotchScreenOrientaton GameOrientation = NotchScreenOrientaton::Portrait;
    bool IsNotchScreen = false;
    DESCRIBED(MenuTopBarX, GroupLevelGos, GameOrientation)

private:
    void OnFirstFrame() override;
};

}  // namespace game
