#pragma once
#include "game/home/older/MenuSceneUGUI.h"

namespace engine {
class RectBox;
class Toggle;
}  // namespace engine

namespace game {

// The older menu bar. Its counters are those of the newer one; the scene manager does not know it.
class MainMenuController final : public MenuSceneUGUI {
public:
    engine::Ref<engine::Toggle> btnSongList, btnHome, btnchallenge;
    engine::Ref<engine::Entity> goOnboardingOnline, tfHand, tfTop, tfBot;
    engine::Ref<engine::RectBox> btnOnline;  // shown to players of some level
    engine::Event<> playOnboarding;

    void OnSet(const engine::Any& data) override;  // a Scenes value: what it opens once it is there
    void OnEnableFS() override;
    void OnKeyBack() override { OnBackScene(); }
    void SetSonglist(bool isSongList) const;
    void ActiveOnboardingOnline(engine::Vec3 top, engine::Vec3 bot, engine::Vec3 end);
    void OffOnboardingOnline() const;
    void OpenChallenges() const;  // opens them in the older tab host
    DESCRIBED(MainMenuController, btnSongList, btnHome, btnchallenge, goOnboardingOnline, tfHand, tfTop, tfBot,
              btnOnline, playOnboarding, OffOnboardingOnline, OpenChallenges)

private:
    void OnDisabled() override;
    void ShowBattles();
};

}  // namespace game
