#include "game/safemode/vellotap/widgets/EditorSfx.h"

#include <fmt/format.h>

#include "game/safemode/vellotap/data/CoreData.h"

namespace game::vellotap {

static GlobalData& Settings() { return CoreData::instanceSafe().globalData; }

void EditorSfx::OnFirstFrame() {
    if (Settings().EnableSfx) _txtBtnEnable->SetText("On Sfx");
    ChangeVolume(0);
}
void EditorSfx::ClickBtnEnable() {
    Settings().EnableSfx = !Settings().EnableSfx;
    _txtBtnEnable->SetText(Settings().EnableSfx ? "On Sfx" : "Off Sfx");
}
void EditorSfx::ChangeVolume(float by) {
    float& volume = Settings().VolumeSfx;
    volume = std::clamp(volume + by, 0.0f, 1.0f);
    _txtVolume->SetText(fmt::format("{:.1f}", volume));
}

}  // namespace game::vellotap
