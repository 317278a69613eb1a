#pragma once
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

struct ConfigSongDataItem;

// Tells analytics what happened. The journal notes it.
struct AnalyticsHelper {
    static void LogAnalyticDic(const std::string& event, const AnalyticsParameters& parameters);
    static void LogNormalAnalytic(const std::string& event, const std::string& parameter, engine::Any value);
    static void AddFirebaseUserProperties(const std::string& name, const std::string& value);
    static void LogSongClick(const ConfigSongDataItem& song, const std::string& songMode);
};

}  // namespace game
