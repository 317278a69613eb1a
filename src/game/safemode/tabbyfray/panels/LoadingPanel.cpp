#include "game/safemode/tabbyfray/panels/LoadingPanel.h"

#include "engine/ui/widgets/Slider.h"

namespace game::tabbyfray {

void LoadingPanel::ShowMe() {
    Owner().SetActive(true);
    OnSceneLoading(0);
    listeners_.Clear();
    listeners_.Add<float>(E_EventType::E_SceneLoadChange, {this, &LoadingPanel::OnSceneLoading});
}
void LoadingPanel::HideMe() {
    listeners_.Clear();
    Owner().SetActive(false);
}
void LoadingPanel::OnSceneLoading(float progress) {
    if (auto* bar = GetControl<engine::Slider>("SliderProgress")) bar->SetSilently(progress);
    if (progress >= 1) HideMe();
}

}  // namespace game::tabbyfray
