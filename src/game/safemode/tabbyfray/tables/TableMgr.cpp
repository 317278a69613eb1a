#include "game/safemode/tabbyfray/tables/TableMgr.h"

#include <nlohmann/json.hpp>

#include "engine/files/Resources.h"

namespace game::tabbyfray {

void TableMgr::InitializeAsync(const engine::Delegate<void(bool)>& onComplete) {
    if (tables) {
        engine::LogWarning("[TableMgr] Already initialized.");
    } else {
        try {
            tables = std::make_unique<cfg::Tables>(&TableMgr::LoadJsonFilePC);
        } catch (const std::exception& error) {
            engine::LogError(std::string("[TableMgr] Exception during initialization: ") + error.what());
            engine::LogError(std::string("[TableMgr] Failed to initialize configuration tables. Error: ") +
                             error.what());
        }
    }
    if (onComplete) onComplete(IsInitialized());
}

engine::Json TableMgr::LoadJsonFilePC(const std::string& fileName) {
    const std::string address = std::string(ConfigDirectory) + "/" + fileName;
    const auto text = engine::TheResources().Read(address, ".json");
    if (!text) {
        engine::LogError("[TableMgr] There is no table " + fileName + " at " + address);
    } else if (text->empty()) {
        engine::LogWarning("[TableMgr] The table " + fileName + " is empty");
    } else {
        engine::Problems problems;
        engine::Json json = engine::ParseJson(*text, problems, address);
        if (problems.empty()) return json;
        engine::LogError("[TableMgr] The table " + fileName + " cannot be read: " + engine::ToText(problems));
    }
    return engine::Json::object();
}

}  // namespace game::tabbyfray
