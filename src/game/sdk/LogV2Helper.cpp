#include "game/sdk/LogV2Helper.h"

#include "game/kit/logging/LogV2.h"
#include "game/kit/logging/Logger.h"

namespace game {

void LogV2Helper::OnFirstFrame() {
    LogV2::Init();
    if (CopyToLiveLog && LogV2::IsDebug) LogV2::OnLogCallback() += {this, &LogV2Helper::OnLogCallback};
}

void LogV2Helper::OnLogCallback(LogType type, std::string_view tag, std::string_view message) {
    Logger::Log(std::string(message), std::string(tag), type);
}

}  // namespace game
