#include "game/content/telemetry/Descriptors.h"

#include "engine/files/DataFolder.h"
#include "engine/host/App.h"
#include "engine/host/Device.h"
#include "game/config/app/GameInfo.h"
#include "game/content/ZrmSDK.h"
#include "game/kit/Singleton.h"
#include "game/sdk/SystemLanguage.h"

namespace game::zrm {
namespace {

Fields With(Fields fields, const Fields& more) {
    fields.insert(fields.end(), more.begin(), more.end());
    return fields;
}

}  // namespace

Fields SDKInfo() {
    return {{"zrm_version", ZrmSDK::VERSION},
            {"zrm_version_meta", ""},
            {"honeycomb_lib_name", kTelemetryLibrary},
            {"honeycomb_lib_version", kTelemetryVersion}};
}

Fields DeviceInfo() {
    const engine::Device& device = engine::TheDevice();
    return {{"device_model", device.model},
            {"device_name", device.name},
            {"device_unique_identifier", device.id},
            {"operating_system", device.system}};
}

Fields ApplicationInfo() {
    const GameInfo& game = Singleton::GameInfo();
    return {{"build_guid", std::to_string(game.BuildNumber)},
            {"identifier", game.BundleId},
            {"is_editor", false},
            {"platform", "Android"},
            {"system_language", SystemLanguage::Current().name},
            {"locale", SystemLanguage::Locale()},
            {"engine_version", game.Version},
            {"app_version", game.Version}};
}

Fields DeviceInfoExtend() {
    const engine::Device& device = engine::TheDevice();
    return With(DeviceInfo(), {{"processor_count", device.processors},
                               {"processor_frequency", device.processorMegahertz},
                               {"processor_type", device.processor},
                               {"system_memory_size", device.memory},
                               {"battery_level", device.battery},
                               {"device_type", "Handheld"},
                               {"device_advertising_id", device.id}});
}

Fields ApplicationInfoExtend() {
    const engine::Device& device = engine::TheDevice();
    const int frameRate = engine::TheApp().frameRate;
    const char* reachability = device.network == engine::Network::None     ? "NotReachable"
                               : device.network == engine::Network::Mobile ? "ReachableViaCarrierDataNetwork"
                                                                           : "ReachableViaLocalAreaNetwork";
    return With(ApplicationInfo(), {{"internet_reachability", reachability},
                                    {"is_focused", !engine::TheApp().paused},
                                    {"is_mobile_platform", true},
                                    {"installer_name", device.installSource},
                                    {"persistent_data_path", engine::TheDataFolder().Path()},
                                    {"product_name", Singleton::GameInfo().ProductName},
                                    {"target_frame_rate", frameRate > 0 ? frameRate : device.refreshRate}});
}

}  // namespace game::zrm
