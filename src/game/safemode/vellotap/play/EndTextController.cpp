/*
 * Both texts share Show, which wakes the object, swaps in the skeleton data and starts its
 * animation before setting the localized words.
 */
#include "game/safemode/vellotap/play/EndTextController.h"

#include "engine/scene/Entity.h"
#include "game/ui/LocalizationData.h"

namespace game::vellotap {

void EndTextController::ShowFullComboText() {
    Show(_skeletonFullComboData, LocalizationData::Get("vellotap.full_combo"));
}
void EndTextController::ShowAwesomeText() { Show(_skeletonAwesomeData, LocalizationData::Get("vellotap.awesome")); }

void EndTextController::Show(const engine::Ref<engine::SkeletonData>& data, std::string text) {
    Owner().SetActive(true);
    _skeletonGraphic->SetEnabled(true);
    _skeletonGraphic->SetData(data);
    _skeletonGraphic->Play("animation");
    // The label is optional; without one the animation plays alone.
    if (words) words->SetText(std::move(text));
}

}  // namespace game::vellotap
