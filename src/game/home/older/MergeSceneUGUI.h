#pragma once
#include "game/home/older/TabHost.h"
#include "game/ui/slides/AnimHorizontal.h"

namespace game {

class AnimControllerUGUI;
class PrefabLoader;

// The newer of the two older tab hosts, scene MergeSceneUI_1: song list, social and search.
class MergeSceneUGUI : public TabHost {
public:
    struct CustomMersceneType {
        MergeSceneType s_type = MergeSceneType::NONE;
        bool forceToSongList = false;
    };
    static engine::Ref<MergeSceneUGUI>& Instance();

    engine::Ref<AnimControllerUGUI> animControllerUGUI;
    engine::Ref<PrefabLoader> onlineLoader, searchLoader;

    void OnSet(const engine::Any& data) override;  // a MergeSceneType or a CustomMersceneType; nothing: SOCIAL

    AnimHorizontal* GetAnimSwich(MergeSceneType tab) const;
    void AddAnimSwich(AnimHorizontal* anim);
    void RemoveAnimSwich(AnimHorizontal* anim) { std::erase(animSwich, engine::Ref(anim)); }
    void onSearchLoader(engine::Entity* panel);
    void onOnlineLoader(engine::Entity* panel);
    void OpenDailyQuest() const;

    DESCRIBED(MergeSceneUGUI, animControllerUGUI, onlineLoader, searchLoader, OpenDailyQuest)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void LoadSearch();
    engine::Routine OpenSettingsOnceSettled();
    void OnJumpToAlbum(const Message&);

    std::span<const Overlay> Overlays() const override;
    double BetweenSlides() const override { return 0.3; }
    void SwitchTabs(MergeSceneType type, const engine::Any& data) override;
    void Slide(MergeSceneType what, bool down) override;
    void TakePanel(engine::Entity& panel, MergeSceneType overlay) override;
    void DropPanel(MergeSceneType overlay) override { RemoveAnimSwich(GetAnimSwich(overlay)); }
    bool IsInPlace(MergeSceneType overlay) const override;

    std::vector<engine::Ref<AnimHorizontal>> animSwich;  // of the tabs and the overlay
    engine::Ref<engine::Entity> searchTab;
    bool opensSettings_ = false;  // the screen was opened to show the settings
};

}  // namespace game
