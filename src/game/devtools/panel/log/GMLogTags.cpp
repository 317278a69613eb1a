#include "game/devtools/panel/log/GMLogTags.h"

#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/devtools/panel/GMTool.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"
#include "game/sdk/LogV2Helper.h"

namespace game {

void GMLogTags::OnFirstFrame() {
    _configTagHash = LogV2::GetListTagHash();
    for (const std::string_view tag : LogV2Type::GetAllValueFields()) {
        engine::Entity& one = engine::TheWorld().Copy(*row, TagHashContent.Get());
        one.name = tag;
        one.SetActive(true);
        one.Find("Text")->Get<engine::Label>()->text = tag;
        auto& toggle = *one.GetBelow<engine::Toggle>();
        toggle.SetSilently(Contains(_configTagHash, std::string(tag)));
        toggle.changed += {*this, [this, name = std::string(tag)](bool isOn) { OnTagToggled(name, isOn); }};
    }
}
void GMLogTags::OnTagToggled(const std::string& tag, bool isOn) {
    std::erase(_configTagHash, tag);
    if (isOn) _configTagHash.push_back(tag);
}
void GMLogTags::OnSaveConfigTagHashButtonClick() const {
    LogV2::SaveTagHashToPlayerPrefs(_configTagHash);
    GMTool::Instance()->ClosePage();
}

}  // namespace game
