#pragma once
#include "game/audio/AudioDeviceInfo.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Notices when the player plugs something in to listen with, or takes it away.
class AudioDeviceDetector : public MonoSingleton<AudioDeviceDetector> {
public:
    engine::Event<const AudioDeviceInfo&> OnAudioDeviceAdded, OnAudioDeviceRemoved;

    void RegisterAudioDeviceEvents();  // once
    const std::optional<AudioDeviceInfo>& GetInfo();
    static bool IsHeadsetConnected();
    static float UsualHeadsetSync();  // by how much a song leads until the player says so, in seconds

    DESCRIBED(AudioDeviceDetector)

private:
    using Changed = engine::Event<const AudioDeviceInfo&>;
    void OnCreated() override;
    void OnAdded(const std::string& text);
    void OnRemoved(const std::string& text);
    void Tell(const std::string& text, const char* analyticsEvent, const Changed& changed);
    void Refresh();

    std::optional<AudioDeviceInfo> currentDeviceInfo_;
    bool isRegistered_ = false;
};

}  // namespace game
