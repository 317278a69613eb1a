#pragma once
#include "game/content/telemetry/Descriptors.h"

namespace game::zrm {

// Posts the content client's own events straight to the analytics service, within that service's limits.
class LogService {
public:
    bool isEnabled = true;

    // Adds the time, the name and the descriptors. Empty texts and those over 100 characters are left out.
    void Log(const std::string& event, const Fields& fields) const;
    void SendEventSong(const std::string& event, const std::string& songId, int level, const std::string& unlock,
                       std::optional<int> playtime = {}) const;
    void SetFireBaseProperty_UserTovId(const std::string& userId) const;

    static std::string DownloadSpeed(std::int64_t bytes, std::int64_t milliseconds);  // "12.50KB/s"
};

}  // namespace game::zrm
