#include "game/safemode/vellotap/services/phone/AnalyticHelper.h"

#include "engine/files/Preferences.h"
#include "engine/host/Device.h"

namespace game::vellotap {

bool DeviceHelper::IsLowEnd() {
    const engine::Device& phone = engine::TheDevice();
    return phone.memory <= LowEndDevice_Memory || phone.processors <= LowEndDevice_Processor ||
           phone.graphicsMemory <= LowEndDevice_GraphicMemory;
}
engine::OrderedMap<std::string, std::string> DeviceHelper::GetDeviceDetails() {
    constexpr const char* kShaderLevel = "50";
    const engine::Device& phone = engine::TheDevice();
    return {{"IsLowEnd", IsLowEnd() ? "true" : "false"},        {"DeviceModel", phone.model},
            {"Memory", std::to_string(phone.memory)},           {"Processor", std::to_string(phone.processors)},
            {"Graphics", std::to_string(phone.graphicsMemory)}, {"Shader", kShaderLevel}};
}

static void Keep(const std::string& key, int count) {
    engine::ThePreferences().SetInt(key, count);
    engine::ThePreferences().Save();
}
void AnalyticHelper::SetCovertNumber(const std::string& name, int count) { Keep("covert_number_" + name, count); }
int AnalyticHelper::GetCovertNumber(const std::string& name, int fallback) {
    return engine::ThePreferences().Int("covert_number_" + name, fallback);
}
void AnalyticHelper::SetCovertNumberSource(const std::string& name, int count) {
    Keep("covert_number_source_" + name, count);
}
int AnalyticHelper::GetCovertNumberSource(const std::string& name, int fallback) {
    return engine::ThePreferences().Int("covert_number_source_" + name, fallback);
}

}  // namespace game::vellotap
