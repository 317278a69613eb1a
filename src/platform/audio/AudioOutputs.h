#pragma once
#include "engine/base/events/Event.h"

namespace platform {

// Where the phone's sound comes out. Outputs are texts, as the phone's system writes them: a name, a semicolon and a
// type, "Night Buds;TYPE_BLUETOOTH_A2DP". The setting audio.output says what is plugged in when the game starts.
class AudioOutputs {
public:
    AudioOutputs();
    const std::string& Current() const { return current_; }
    bool IsHeadset() const;  // anything but the phone's own speaker
    void Plug(std::string output);
    void Unplug();  // the speaker sounds again

    engine::Event<const std::string&> added, removed;

private:
    std::string current_;
};

AudioOutputs& TheAudioOutputs();

}  // namespace platform
