#pragma once
#include "engine/base/OrderedMap.h"

namespace game::vellotap {

struct DeviceHelper {
    static constexpr int LowEndDevice_Memory = 2048;        // megabytes
    static constexpr int LowEndDevice_Processor = 3;        // cores
    static constexpr int LowEndDevice_GraphicMemory = 128;  // megabytes
    static bool IsLowEnd();
    static engine::OrderedMap<std::string, std::string> GetDeviceDetails();
};

// What this game would tell of its players. It sends nothing; only the counters are real, and kept at once.
// Unused in the game.
struct AnalyticHelper {
    using Parameters = engine::OrderedMap<std::string, std::string>;
    static constexpr const char* BUTTON_CLICK = "button_click";
    struct EventSource {
        static constexpr const char *HOME = "Home", *INGAME = "InGame", *RESULT = "Result", *SHOP = "Shop";
    };

    static void LogEvent(const std::string& /*name*/, const Parameters& /*parameters*/ = {}) {}
    static void LogEventClick(const std::string& buttonName) {
        LogEvent(BUTTON_CLICK, CreateParam("name", buttonName));
    }
    static void LogScreen(const std::string& /*name*/, const std::string& /*type*/ = {}) {}
    static void LogLevel(int level) { LogEvent("new_lvup_" + std::to_string(level)); }
    static void SetUserProperty(const std::string& /*name*/, const std::string& /*value*/) {}
    static void FireString(const std::string& name, const Parameters& table) { LogEvent(name, table); }
    static void FireDeviceDetail() { FireString("DeviceInfo", DeviceHelper::GetDeviceDetails()); }

    template <class... More>
    static Parameters CreateParam(std::string name, std::string value, More... more) {
        Parameters parameters{{std::move(name), std::move(value)}};
        if constexpr (sizeof...(more) > 0) {
            for (const auto& [key, other] : CreateParam(std::move(more)...)) parameters.Add(key, other);
        }
        return parameters;
    }
    static constexpr bool IsAdmin() { return false; }
    static constexpr bool IsChina() { return false; }

    static void SetCovertNumber(const std::string& name, int count);
    static int GetCovertNumber(const std::string& name, int fallback = 0);
    static void SetCovertNumberSource(const std::string& name, int count);
    static int GetCovertNumberSource(const std::string& name, int fallback = 0);
};

// An error that knows the way that led to it, told by who throws it.
class CustomException : public std::runtime_error {
public:
    CustomException(const std::string& message, std::string trace)
        : std::runtime_error(message), stackTrace(std::move(trace)) {}
    std::string stackTrace;
};

}  // namespace game::vellotap
