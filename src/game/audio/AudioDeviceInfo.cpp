/*
 * Turns the platform's one-line description of an audio device into a typed record, and back into
 * text for logs and analytics. `ParseStringInfo` splits the line, looks the raw type up in a fixed
 * table and cleans the name for analytics.
 */
#include "game/audio/AudioDeviceInfo.h"

#include "engine/host/Device.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

AudioDeviceType TypeOf(std::string_view rawType) {
    // Built on the first call and kept. The keys are views of string literals, which last as long
    // as the program.
    static const std::map<std::string_view, AudioDeviceType> types = [] {
        std::map<std::string_view, AudioDeviceType> all;
        const auto add = [&](AudioDeviceType type, std::initializer_list<std::string_view> names) {
            for (const std::string_view name : names) all[name] = type;
        };
        add(AudioDeviceType::Internal,
            {"TYPE_BUILTIN_SPEAKER", "TYPE_BUILTIN_EARPIECE", "TYPE_BUILTIN_MIC", "TYPE_BUILTIN_SPEAKER_SAFE"});
        add(AudioDeviceType::Wire,
            {"TYPE_WIRED_HEADSET", "TYPE_WIRED_HEADPHONES", "TYPE_USB_DEVICE", "TYPE_USB_ACCESSORY", "TYPE_USB_HEADSET",
             "TYPE_LINE_ANALOG", "TYPE_LINE_DIGITAL", "TYPE_AUX_LINE", "TYPE_HDMI", "TYPE_HDMI_ARC", "TYPE_HDMI_EARC",
             "TYPE_DOCK", "TYPE_TELEPHONY"});
        add(AudioDeviceType::Wireless, {"TYPE_FM", "TYPE_FM_TUNER", "TYPE_IP"});
        add(AudioDeviceType::Bluetooth, {"TYPE_BLUETOOTH_A2DP", "TYPE_BLUETOOTH_SCO", "TYPE_BLE_HEADSET",
                                         "TYPE_BLE_SPEAKER", "TYPE_BLE_BROADCAST"});
        return all;
    }();
    const auto found = types.find(rawType);
    // A raw type that is not listed is no failure: the device is reported as Unknown, with its raw
    // type kept.
    return found == types.end() ? AudioDeviceType::Unknown : found->second;
}

// Replaces what analytics cannot take: letters of four bytes, such as emoji.
std::string WithoutPictures(std::string_view name) {
    std::string plain;
    for (std::size_t i = 0; i < name.size(); ++i) {
        const bool isPicture = static_cast<unsigned char>(name[i]) >= 0xF0;
        plain += isPicture ? '?' : name[i];
        // In UTF-8 a first byte from 0xF0 up starts a letter of four bytes; with the loop's own
        // step this passes all four. "Bud" and an emoji, 7 bytes, become "Bud?". If the text is
        // cut off in mid-letter, the loop just ends.
        if (isPicture) i += 3;
    }
    return plain;
}

}  // namespace

std::string ToEventString(AudioDeviceType type) {
    std::string name = engine::TypeFor<AudioDeviceType>::Get().Name(static_cast<int>(type));
    // Relies on the enum's names starting with a capital from A to Z: 'B' is 66, and 66 - 65 + 97
    // is 98, 'b'.
    name[0] = static_cast<char>(name[0] - 'A' + 'a');
    return name;
}

std::string AudioDeviceInfo::ToString() const {
    if (deviceRawType.empty() || deviceName.empty()) return "AudioDeviceInfo";
    return "type: " + ToEventString(deviceType) + " rawType:" + deviceRawType + " name:" + deviceName;
}

std::optional<AudioDeviceInfo> AudioDeviceInfo::ParseStringInfo(std::string_view text) {
    if (text.empty()) return {};
    const std::size_t middle = text.find(';');
    // Exactly one semicolon is accepted, so a device name that holds one itself is refused.
    if (middle == std::string_view::npos || text.find(';', middle + 1) != std::string_view::npos) {
        LogV2::LogError("[AudioDeviceInfo] cant parse param: " + std::string(text));
        return {};
    }
    AudioDeviceInfo info;
    info.deviceRawType = text.substr(middle + 1);
    info.deviceType = TypeOf(info.deviceRawType);
    const bool isPhone = info.deviceType == AudioDeviceType::Internal;
    // For "Night Buds;TYPE_BLUETOOTH_A2DP" the semicolon is at 10, and the ten letters before it
    // are the name. The phone's own outputs take the phone's model instead.
    info.deviceName = isPhone ? engine::TheDevice().model : WithoutPictures(text.substr(0, middle));
    return info;
}

}  // namespace game
