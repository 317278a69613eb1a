#pragma once
#include "engine/base/types/Type.h"

namespace game {

enum class AudioDeviceType : int { Unknown = 0, Internal = 1, Wire = 2, Wireless = 3, Bluetooth = 4 };
DESCRIBED_ENUM(AudioDeviceType, Unknown, Internal, Wire, Wireless, Bluetooth)
std::string ToEventString(AudioDeviceType type);  // "bluetooth"

// What the player listens with.
struct AudioDeviceInfo {
    AudioDeviceType deviceType = AudioDeviceType::Unknown;
    std::string deviceRawType;  // the phone's word for it
    std::string deviceName;
    std::string ToString() const;

    // "Night Buds;TYPE_BLUETOOTH_A2DP". Nothing, and an error in the log, for what is not written like that.
    static std::optional<AudioDeviceInfo> ParseStringInfo(std::string_view text);
};

}  // namespace game
