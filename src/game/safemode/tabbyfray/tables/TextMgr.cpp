#include "game/safemode/tabbyfray/tables/TextMgr.h"

#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/tables/TableMgr.h"
#include "game/ui/LocalizationData.h"

namespace game::tabbyfray {

void TextMgr::SetCurLan(E_GameLanguage language) {
    if (std::exchange(_curLan, language) == language) return;
    EventCenter::Instance().EventTrigger(E_EventType::E_Language_Switch);
}

std::string TextMgr::GetText(int key) {
    if (!TableMgr::Instance().IsInitialized()) TableMgr::Instance().InitializeAsync({});  // a scene opened by itself
    const cfg::Tables* tables = TableMgr::Instance().Tables();
    if (const cfg::TextConf* found = tables ? tables->TbTextConf.GetOrDefault(key) : nullptr) {
        if (_curLan == E_GameLanguage::Chinese) return found->Text;
        if (_curLan != E_GameLanguage::English || found->Eng.empty()) return {};
        // All languages but Chinese have these texts in the game's own files.
        return LocalizationData::Get("tabbyfray." + std::to_string(key), found->Eng);
    }
    if (missing_.insert(key).second) engine::LogError("there is no text " + std::to_string(key));
    return {};
}

}  // namespace game::tabbyfray
