#include "game/ui/slides/AnimControllerUGUI.h"

#include "game/kit/logging/LogV2.h"

namespace game {

void AnimControllerUGUI::Register(engine::Ref<AnimHorizontal>& slot, AnimHorizontal* panel) {
    slot = panel;
    Arrange(false);
    OnUpdateAnim(panel);
}

void AnimControllerUGUI::SetAnimSong2(AnimHorizontal* panel) {
    animSonglist = panel;
    OnUpdateAnim(panel);
}

void AnimControllerUGUI::SetDefault(MergeSceneType type) {
    currentType = type;
    Arrange(false);
}

void AnimControllerUGUI::OnChangeScene(MergeSceneType type) {
    currentType = type;
    StartAnim();
}

void AnimControllerUGUI::StartAnim(AnimHorizontal* songlist, AnimHorizontal* social) {
    if (songlist) animSonglist = songlist;
    if (social) animSocial = social;
    Arrange(true);
}

void AnimControllerUGUI::Arrange(bool animated) const {
    using enum PosCache;
    const PosCache search = animated ? RIGHT : LEFT;
    std::array places{CENTER, RIGHT, RIGHT, RIGHT};
    switch (currentType) {
        case MergeSceneType::SEARCH: places = {LEFT, LEFT, LEFT, CENTER}; break;
        case MergeSceneType::SOCIAL: places = {LEFT, CENTER, LEFT, search}; break;
        case MergeSceneType::SONGLIST: places = {CENTER, RIGHT, RIGHT, search}; break;
        default: LogV2::LogError("Could not found current anim Type: " + engine::KeyToText(currentType));
    }
    const std::array panels{animSonglist, animSocial, animOnline, animSearch};
    for (std::size_t i = 0; i < panels.size(); ++i) {
        if (!panels[i]) continue;
        // A panel that only changes sides is placed at once: sliding it would pass through the view.
        const bool isSeen = places[i] == CENTER || panels[i]->posCacheType == CENTER;
        if (animated && isSeen) panels[i]->SwitchTo(places[i]);
        else panels[i]->init(places[i]);
    }
}

}  // namespace game
