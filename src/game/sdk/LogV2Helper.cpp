#include "game/sdk/LogV2Helper.h"

#include "game/kit/logging/LogV2.h"

namespace game {

void LogV2Helper::OnFirstFrame() {
    LogV2::Init();
    if (CopyToLiveLog && LogV2::IsDebug) LogV2::OnLogCallback() += {this, &LogV2Helper::OnLogCallback};
}

void LogV2Helper::OnLogCallback(LogType, std::string_view, std::string_view) {
    // Stand-in: needs Util::Logger; Log the message with its tag and type.
}

}  // namespace game
