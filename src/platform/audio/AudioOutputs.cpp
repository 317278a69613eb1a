/*
 * Keeps the text of the current sound output and tells listeners when it changes.
 */
#include "platform/audio/AudioOutputs.h"

#include "engine/base/PerRun.h"
#include "engine/files/Settings.h"

namespace platform {
namespace {

constexpr const char* kSpeaker = "Speaker;TYPE_BUILTIN_SPEAKER";

}  // namespace

AudioOutputs& TheAudioOutputs() {
    static engine::PerRun<AudioOutputs> outputs;
    return *outputs;
}

AudioOutputs::AudioOutputs() : current_(engine::TheSettings().Text("audio.output", kSpeaker)) {}

bool AudioOutputs::IsHeadset() const {
    // The type after the semicolon decides, not the name; an empty text is no headset.
    return !current_.empty() && current_.find(";TYPE_BUILTIN_") == std::string::npos;
}

void AudioOutputs::Plug(std::string output) {
    current_ = std::move(output);
    added(current_);
}

void AudioOutputs::Unplug() {
    if (!IsHeadset()) return;
    // The speaker is already current when listeners hear of the removed output.
    removed(std::exchange(current_, kSpeaker));
}

}  // namespace platform
