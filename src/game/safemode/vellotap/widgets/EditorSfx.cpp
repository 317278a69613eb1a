#include "game/safemode/vellotap/widgets/EditorSfx.h"

#include "engine/base/text/Format.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/ui/LocalizationData.h"

namespace game::vellotap {

static GlobalData& Settings() { return CoreData::instanceSafe().globalData; }

void EditorSfx::ClickBtnEnable() {
    Settings().EnableSfx = !Settings().EnableSfx;
    Keep();
}
void EditorSfx::ChangeVolume(float by) {
    float& volume = Settings().VolumeSfx;
    volume = std::clamp(volume + by, 0.0f, 1.0f);
    Keep();
}
void EditorSfx::Keep() const {
    CoreData::instanceSafe().SaveAllData(true);
    ShowChoice();
}
void EditorSfx::ShowChoice() const {
    _txtBtnEnable->SetText(LocalizationData::Get(Settings().EnableSfx ? "vellotap.sfx.on" : "vellotap.sfx.off"));
    _txtVolume->SetText(engine::FormatNumber(Settings().VolumeSfx, "N1"));
}

}  // namespace game::vellotap
