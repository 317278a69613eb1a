#pragma once
// What the content client's telemetry says about the client, the device and the application.
#include "engine/base/types/Argument.h"

namespace game::zrm {

using Fields = std::vector<std::pair<std::string, engine::Argument>>;

// Every event has these.
Fields SDKInfo();
Fields DeviceInfo();
Fields ApplicationInfo();
// Spans have these, too.
Fields DeviceInfoExtend();
Fields ApplicationInfoExtend();

inline constexpr const char *kTelemetryLibrary = "journal", *kTelemetryVersion = "1.1.1";

}  // namespace game::zrm
