#pragma once
#include "engine/base/Prelude.h"

namespace platform {
struct AdImpression;
}

namespace game {

// Reports what an ad has earned straight to the analytics and attribution services, past the analytics facade.
struct AdRevenue {
    static void ReportMediated(const platform::AdImpression& impression);
    // With `isNetworkFormat` the event has the id of the ad unit, and is also kept in the local event store.
    static void ReportAppOpen(const platform::AdImpression& impression, const char* format, const char* placement,
                              bool isNetworkFormat);
    static std::string SongSessionId(bool orPrevious);  // empty when there is none
};

}  // namespace game
