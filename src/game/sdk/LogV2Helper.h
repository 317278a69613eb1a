#pragma once
#include "engine/scene/Component.h"

namespace game {

// The tags of the game's log lines.
namespace LogV2Type {
inline constexpr std::string_view LOADING_TIME = "loading_time", EVENT_ANALYTICS = "event_analytics", ADS = "ads",
                                  DEV = "dev", DEVICEINFO = "deviceinfo", NOTE_GENERATIOR_META = "notegenerator_meta",
                                  SCENE_TRANSITION = "scene_trasition", AB_TEST = "ab_test",
                                  PUSH_NOTIFICATION = "push_notification", ORVIX = "orvix", LOG_CONFIG = "log_config",
                                  LOAD_SONG_DATA = "load_song_data", LOG_AUTO_BUILD = "log_auto_build",
                                  HTTP_REQUEST = "http_request";

constexpr std::array<std::string_view, 14> GetAllValueFields() {
    return {LOADING_TIME, EVENT_ANALYTICS,   ADS,   DEV,        DEVICEINFO,     NOTE_GENERATIOR_META, SCENE_TRANSITION,
            AB_TEST,      PUSH_NOTIFICATION, ORVIX, LOG_CONFIG, LOAD_SONG_DATA, LOG_AUTO_BUILD,       HTTP_REQUEST};
}
}  // namespace LogV2Type

enum class LogType : int;

// Initialises the tagged log, and may copy its lines to the live log that developers read on the device.
class LogV2Helper : public engine::Component {
public:
    bool CopyToLiveLog = false;
    DESCRIBED(LogV2Helper, CopyToLiveLog)

private:
    void OnFirstFrame() override;
    void OnLogCallback(LogType type, std::string_view tag, std::string_view message);
};

}  // namespace game
