#pragma once
#include "game/home/older/TabHost.h"

namespace game {

class AnimSwichTabControll;

// The older of the two tab hosts, scene MergeSceneUI: songs and social. Its parts slide one after the other.
class MergeSceneUI final : public TabHost {
public:
    static engine::Ref<MergeSceneUI>& Instance();

    void OnSet(const engine::Any& data) override;      // a MergeSceneType; nothing: SOCIAL
    void HandCodeForceDisplay(MergeSceneType s_type);  // at once
    AnimSwichTabControll* GetAnimSwich(MergeSceneType tab) const;
    void AddAnimSwich(engine::Ref<AnimSwichTabControll> anim) { animSwich.push_back(anim); }
    void RemoveAnimSwich(engine::Ref<AnimSwichTabControll> anim) { std::erase(animSwich, anim); }
    DESCRIBED(MergeSceneUI, animSwich)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    std::span<const Overlay> Overlays() const override;
    double BetweenSlides() const override { return 0.4; }
    void SwitchTabs(MergeSceneType type, const engine::Any& data) override;
    void Slide(MergeSceneType what, bool down) override;
    void TakePanel(engine::Entity& panel, MergeSceneType overlay) override;
    void DropPanel(MergeSceneType overlay) override;
    bool IsInPlace(MergeSceneType overlay) const override;
    void Place(MergeSceneType tab, float x) const;
    engine::Routine HideTabsOutOfView();

    std::vector<engine::Ref<AnimSwichTabControll>> animSwich;  // one for each tab, and one for the overlay
    MergeSceneType lastTab = MergeSceneType::NONE;
    bool isTabDown = false;  // the overlay covers the tab
};

}  // namespace game
