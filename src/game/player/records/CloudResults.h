#pragma once
// What the game's server answers about a player. The server's time is in milliseconds since 1970.
#include "game/player/PlayerDataModel.h"

namespace game {

struct CloudLoginResult {
    int result_code = 0;
    std::string extra;
    bool is_new = false;
    std::int64_t server_time = 0;
    std::shared_ptr<PlayerDataModel> data;
    DESCRIBED(CloudLoginResult, result_code, extra, is_new, server_time, data)
};

struct SyncTimeResult {
    int result_code = 0;  // 1 when it went well
    std::int64_t server_time = 0;
    DESCRIBED(SyncTimeResult, result_code, server_time)
};

struct LinkAccountResult {
    int result_code = 0;
    std::string extra;
    std::vector<AccountInfo> data;
    DESCRIBED(LinkAccountResult, result_code, extra, data)
};

// The server has another profile than the device, and the player is to choose.
struct ConflictDataHandle {
    std::shared_ptr<PlayerDataModel> data;     // the server's profile
    std::function<void(bool)> callbackResult;  // told true when the player keeps the server's
};

}  // namespace game
