#include "game/home/older/MenuButtonBarX.h"

#include "engine/motion/animators/Animator.h"
#include "engine/ui/UiTweens.h"
#include "game/home/HomeHelpers.h"
#include "game/home/older/MenuBtnControll.h"

namespace game {
namespace {

void ShowLayout(const std::vector<engine::Ref<engine::Entity>>& layouts, bool isNotchScreen) {
    for (std::size_t i = 0; i < layouts.size(); ++i) ShowIfSet(layouts[i], i == (isNotchScreen ? 1 : 0));
}

}  // namespace

void MenuButtonBarX::OnFirstFrame() {
    IsNotchScreen = AlwaysActive || NotchScreenUtils::IsNotchScreen(GameOrientation);
    for (const auto& other : {btnSearchConl, btnOnlineConl, btnSonglistConl}) ShowIfSet(other, false);
    for (const Tab* tab : {&SongList, &Social, &Online}) {
        ShowLayout(tab->layouts, IsNotchScreen);
        ShowIfSet(tab->button, true);
    }
    ShowIfSet(ActiveBarGo, true);
    if (ActiveBarGo) ActiveBarGo->SetEnabled(!IsNotchScreen);
}

void MenuButtonBarX::SetTab(MergeSceneType type) const {
    if (type == MergeSceneType::SONGLIST) OnSongListClick();
    else if (type == MergeSceneType::SOCIAL) OnSocialClick();
    else if (type == MergeSceneType::SEARCH) OnSearchClick();
}

void MenuButtonBarX::Choose(const Tab* active, const Tab& lit) const {
    if (!IsNotchScreen) return;
    for (const Tab* tab : {&SongList, &Social, &Online}) {
        if (tab->animator) tab->animator->SetBool("IsActive", tab == active);
    }
    const auto alpha = [&](const Tab& tab) { return &tab == &lit ? 0.5f : 0.3f; };
    SetAlphaBackground(alpha(SongList), alpha(Social), alpha(Online));
}

void MenuButtonBarX::SetAlphaBackground(float songList, float social, float online) const {
    for (const auto& [tab, alpha] : {std::pair(&SongList, songList), {&Social, social}, {&Online, online}}) {
        if (tab->background) engine::FadeTo(*tab->background, alpha, 0.3);
    }
}

void MenuTopBarX::OnFirstFrame() {
    IsNotchScreen = NotchScreenUtils::IsNotchScreen(GameOrientation);
    ShowLayout(GroupLevelGos, IsNotchScreen);
}

}  // namespace game
