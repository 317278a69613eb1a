#include "game/devtools/panel/info/GMAudioDeviceInfo.h"

#include "engine/ui/Label.h"
#include "game/audio/AudioDeviceDetector.h"

namespace game {

void GMAudioDeviceInfo::OnEnabled() {
    AudioDeviceDetector& detector = AudioDeviceDetector::Instance();
    Listen(detector, detector.OnAudioDeviceAdded, {this, &GMAudioDeviceInfo::OnAdded});
    Listen(detector, detector.OnAudioDeviceRemoved, {this, &GMAudioDeviceInfo::OnRemoved});
    Refresh();
}

void GMAudioDeviceInfo::Refresh() const {
    const std::optional<AudioDeviceInfo>& device = AudioDeviceDetector::Instance().GetInfo();
    if (!device) return;
    model->text = device->deviceName;
    brandName->text = "";
    type->text = ToEventString(device->deviceType);
    rawType->text = device->deviceRawType;
}

void GMAudioDeviceInfo::Note(const char* what, const AudioDeviceInfo& device) const {
    logs->text = "\n" + (what + device.ToString()) + logs->text;
    Refresh();
}

}  // namespace game
