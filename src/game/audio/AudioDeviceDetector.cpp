/*
 * Listens to the platform's audio outputs and passes changes on to the game. An event arrives as
 * text, is logged and goes to `Tell`, which parses it, renews the remembered current device,
 * writes the analytics event and then informs the listeners. The remembered device is otherwise
 * read on the first `GetInfo`.
 */
#include "game/audio/AudioDeviceDetector.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/config/app/GameConst.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Async.h"
#include "platform/audio/AudioOutputs.h"

namespace game {

void AudioDeviceDetector::OnCreated() { RegisterAudioDeviceEvents(); }

void AudioDeviceDetector::RegisterAudioDeviceEvents() {
    // The flag is set by the same step that tests it; a second subscription would report each
    // device twice.
    if (std::exchange(isRegistered_, true)) return;
    platform::TheAudioOutputs().added += {this, &AudioDeviceDetector::OnAdded};
    platform::TheAudioOutputs().removed += {this, &AudioDeviceDetector::OnRemoved};
}

const std::optional<AudioDeviceInfo>& AudioDeviceDetector::GetInfo() {
    if (!currentDeviceInfo_) Refresh();
    return currentDeviceInfo_;
}

bool AudioDeviceDetector::IsHeadsetConnected() { return platform::TheAudioOutputs().IsHeadset(); }

float AudioDeviceDetector::UsualHeadsetSync() {
    const std::optional<AudioDeviceInfo> info = AudioDeviceInfo::ParseStringInfo(platform::TheAudioOutputs().Current());
    // A wire delays sound no more than the speaker does.
    const bool hasWire = info && info->deviceType == AudioDeviceType::Wire;
    // Whatever does not parse as a wire gets the headset value, unreadable text included.
    return hasWire ? GameConst::NORMAL_SYNC_VAL : GameConst::OfRun().HEADSET_SYNC_VAL;
}

void AudioDeviceDetector::Refresh() {
    currentDeviceInfo_ = AudioDeviceInfo::ParseStringInfo(platform::TheAudioOutputs().Current());
}

void AudioDeviceDetector::OnAdded(const std::string& text) {
    LogV2::Log("[AudioDeviceInfo] On Audio device added native:" + text);
    Tell(text, "extaudio_connect", OnAudioDeviceAdded);
}
void AudioDeviceDetector::OnRemoved(const std::string& text) {
    LogV2::Log("[AudioDeviceInfo] On Audio device removed native:" + text);
    Tell(text, "extaudio_disconnect", OnAudioDeviceRemoved);
}

// The later refresh is arranged before the text is parsed, so it takes place even when the text
// cannot be read.
void AudioDeviceDetector::Tell(const std::string& text, const char* analyticsEvent, const Changed& changed) {
    // The phone may still be changing over: it is asked again a little later.
    Async::Call(
        [self = engine::Ref(*this)] {
            if (self) self->Refresh();
        },
        1, "AudioDeviceDetector");
    const std::optional<AudioDeviceInfo> info = AudioDeviceInfo::ParseStringInfo(text);
    if (!info) return;
    Refresh();
    // The phone's own speaker or microphone renews the current device, but is no news for
    // analytics or listeners.
    if (info->deviceType == AudioDeviceType::Internal) return;
    AnalyticsHelper::LogEventWithAccummulatedUpdate(
        analyticsEvent,
        {{"type", ToEventString(info->deviceType)}, {"name", info->deviceName}, {"raw_type", info->deviceRawType}});
    // Comes after `Refresh`, so a listener that calls `GetInfo` gets the renewed device.
    changed(*info);
}

}  // namespace game
