#pragma once
#include "game/safemode/tabbyfray/core/Managers.h"
#include "game/safemode/tabbyfray/tables/Tables.h"

namespace game::tabbyfray {

// Loads the cat game's tables once a run.
class TableMgr : public BaseManager<TableMgr> {
public:
    static constexpr const char* ConfigDirectory = "GenJson";

    // They are there when this returns; `onComplete` is told whether they are.
    void InitializeAsync(const engine::Delegate<void(bool)>& onComplete);
    void Unload() { tables.reset(); }
    bool IsInitialized() const { return tables != nullptr; }
    const cfg::Tables* Tables() const { return tables.get(); }

    // A file of the tables' folder; without a sound one an empty object, and the log says why.
    static engine::Json LoadJsonFilePC(const std::string& fileName);

private:
    std::unique_ptr<const cfg::Tables> tables;
};

}  // namespace game::tabbyfray
