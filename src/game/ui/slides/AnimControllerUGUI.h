#pragma once
#include "game/ui/slides/AnimHorizontal.h"

namespace game {

// Places or slides the four panels of the older tab host for a tab. Any of them may be missing.
class AnimControllerUGUI : public engine::Component {
public:
    engine::Event<AnimHorizontal*> OnUpdateAnim;  // a panel was registered
    engine::Ref<AnimHorizontal> animSonglist, animSocial, animOnline, animSearch;
    MergeSceneType currentType = MergeSceneType::SONGLIST;

    MergeSceneType CurrentTab() const { return currentType; }
    void SetAnimSong(AnimHorizontal* panel) { Register(animSonglist, panel); }
    void SetAnimSocial(AnimHorizontal* panel) { Register(animSocial, panel); }
    void SetAnimOnline(AnimHorizontal* panel) { Register(animOnline, panel); }
    void SetAnimSearch(AnimHorizontal* panel) { Register(animSearch, panel); }
    void SetAnimSong2(AnimHorizontal* panel);  // places nothing
    void SetDefault(MergeSceneType type);
    void OnChangeScene(MergeSceneType type);
    void StartAnim(AnimHorizontal* songlist = nullptr, AnimHorizontal* social = nullptr);
    DESCRIBED(AnimControllerUGUI, animSonglist, animSocial, animOnline, animSearch, currentType)

private:
    void Register(engine::Ref<AnimHorizontal>& slot, AnimHorizontal* panel);
    void Arrange(bool animated) const;
};

}  // namespace game
