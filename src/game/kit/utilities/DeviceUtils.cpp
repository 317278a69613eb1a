/*
 * Judges the device by its screen and its network, and can send a web request to learn whether the
 * network leads anywhere.
 */
#include "game/kit/utilities/DeviceUtils.h"

#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "engine/web/WebRequest.h"

namespace game {

namespace {
constexpr float kTabletWidth = 600;  // least width of the screen in points of 1/160 inch
constexpr int kTooManyRequests = 429;
}  // namespace

bool DeviceUtils::IsAndroidTablet() {
    const engine::Device& device = engine::TheDevice();
    // The shorter side counts, so turning the device changes nothing: 1200 pixels at 320 dpi give
    // 600, which is just a tablet.
    return std::floor(static_cast<float>(std::min(device.width, device.height)) * 160 / device.dpi) >= kTabletWidth;
}

bool DeviceUtils::HasInternet() { return engine::TheDevice().network != engine::Network::None; }

engine::Task<bool> DeviceUtils::CheckInternet() {
    const std::string url = engine::TheSettings().Text("connectivity.url");
    if (!HasInternet() || url.empty()) co_return HasInternet();
    const auto request = engine::WebRequest::Get(url);
    co_await request->Send();
    // A server that refuses for too many requests has still been reached.
    co_return request->Succeeded() || request->Status() == kTooManyRequests;
}

}  // namespace game
