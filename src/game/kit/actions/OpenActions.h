/*
 * Two actions that open a page: one carries the address in its own data, the other has no fields
 * because its address comes from the game's configuration when it runs.
 */
#pragma once
#include "game/kit/actions/BaseAction.h"

namespace game {

struct AOpenUrlData {
    std::string url;
    DESCRIBED(AOpenUrlData, url)
};
class AOpenURL : public BaseAction<AOpenUrlData> {
    void Execute(ActionCallback onSuccess, ActionCallback onFail) override;
    std::string Description() override { return "web"; }
};

// The store's page of this game.
struct AOpenStoreData {
    DESCRIBED(AOpenStoreData)
};
class AOpenStore : public BaseAction<AOpenStoreData> {
    void Execute(ActionCallback onSuccess, ActionCallback onFail) override;
    std::string Description() override { return "store"; }
};

}  // namespace game
