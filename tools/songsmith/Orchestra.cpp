#include "Orchestra.h"

#include <algorithm>
#include <stdexcept>

#include <fluidsynth.h>

namespace songsmith {
namespace {

constexpr double kSpeaks = 0.002;  // recorded instruments take a moment to speak

struct Event {
    size_t frame;
    int velocity;  // 0 = release
    int pitch;
};

std::vector<Event> eventsOf(std::span<const Sound> sounds, bool drums) {
    std::vector<Event> events;
    for (size_t i = 0; i < sounds.size(); ++i) {
        const Sound& sound = sounds[i];
        double end = sound.end;
        if (drums) end = sound.start + 0.4;
        for (size_t next = i + 1; next < sounds.size() && sounds[next].start < end; ++next) {
            if (sounds[next].pitch == sound.pitch) end = sounds[next].start - 0.002;  // the key comes up first
        }
        events.push_back({static_cast<size_t>((sound.start - kSpeaks) * kRate), sound.velocity, sound.pitch});
        events.push_back({static_cast<size_t>(std::max(end, sound.start + 0.01) * kRate), 0, sound.pitch});
    }
    std::ranges::stable_sort(events, {}, [](const Event& e) { return std::pair(e.frame, e.velocity); });
    return events;
}

}  // namespace

struct Orchestra::Synth {
    fluid_settings_t* settings = new_fluid_settings();
    fluid_synth_t* synth = nullptr;
    ~Synth() {
        delete_fluid_synth(synth);
        delete_fluid_settings(settings);
    }
};

Orchestra::Orchestra(const std::filesystem::path& soundFont) : synth_(std::make_unique<Synth>()) {
    fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
    fluid_settings_t* settings = synth_->settings;
    fluid_settings_setnum(settings, "synth.sample-rate", kRate);
    fluid_settings_setnum(settings, "synth.gain", 0.5);
    fluid_settings_setint(settings, "synth.reverb.active", 0);
    fluid_settings_setint(settings, "synth.chorus.active", 0);
    fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);
    synth_->synth = new_fluid_synth(settings);
    if (fluid_synth_sfload(synth_->synth, soundFont.c_str(), 1) == FLUID_FAILED) {
        throw std::runtime_error(soundFont.string() + ": no sound font");
    }
}

Orchestra::~Orchestra() = default;

Audio Orchestra::play(const Instrument& instrument, std::span<const Sound> sounds, double seconds) {
    fluid_synth_t* synth = synth_->synth;
    const int channel = instrument.drums ? 9 : 0;
    fluid_synth_system_reset(synth);
    fluid_synth_program_change(synth, channel, instrument.program);
    Audio audio(2 * static_cast<size_t>(seconds * kRate));
    size_t now = 0;
    const auto playUntil = [&](size_t frame) {
        frame = std::min(frame, audio.size() / 2);
        if (frame <= now) return;
        fluid_synth_write_float(synth, static_cast<int>(frame - now), audio.data() + 2 * now, 0, 2,
                                audio.data() + 2 * now, 1, 2);
        now = frame;
    };
    for (const Event& event : eventsOf(sounds, instrument.drums)) {
        playUntil(event.frame);
        if (event.velocity) fluid_synth_noteon(synth, channel, event.pitch, event.velocity);
        else fluid_synth_noteoff(synth, channel, event.pitch);
    }
    playUntil(audio.size() / 2);
    return audio;
}

}  // namespace songsmith
