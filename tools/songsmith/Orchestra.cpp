#include "Orchestra.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <stdexcept>

#include <fluidsynth.h>

namespace songsmith {
namespace {

constexpr double kSlowest = 0.05;  // pads may swell later than this, seconds

// `late`: how long each pitch takes to be heard. Keys go down that much earlier, as players do.
std::vector<KeyEvent> eventsOf(std::span<const Sound> sounds, bool drums, const std::map<int, double>& late) {
    std::vector<KeyEvent> events;
    for (size_t i = 0; i < sounds.size(); ++i) {
        const Sound& sound = sounds[i];
        double end = drums ? sound.start + 0.4 : sound.end;
        for (size_t next = i + 1; next < sounds.size() && sounds[next].start < end; ++next) {
            if (sounds[next].pitch == sound.pitch) end = sounds[next].start - 0.002;  // the key comes up first
        }
        const double early = late.at(sound.pitch);
        const auto frame = [&](double time) { return static_cast<size_t>(std::max(time - early, 0.) * kRate); };
        events.push_back({frame(sound.start), sound.velocity, sound.pitch});
        events.push_back({frame(std::max(end, sound.start + 0.01)), 0, sound.pitch});
    }
    std::ranges::stable_sort(events, {}, [](const KeyEvent& e) { return std::pair(e.frame, e.velocity); });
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

Orchestra::Orchestra(const std::filesystem::path& soundFont) {
    fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
    synth_ = std::make_unique<Synth>();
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
    std::map<int, double> late;
    for (const Sound& sound : sounds) {
        if (!late.contains(sound.pitch)) late[sound.pitch] = timeToSpeak(instrument, sound.pitch);
    }
    return render(instrument, eventsOf(sounds, instrument.drums, late), seconds);
}

bool Orchestra::swells(const Instrument& instrument, int pitch) {
    const Audio audio = render(instrument, {{0, 90, pitch}}, 0.3);
    const double loud = 0.7 * peak(audio);
    const auto full = std::ranges::find_if(audio, [&](float sample) { return std::abs(sample) > loud; });
    return full - audio.begin() > 2 * kRate * 3 / 100;
}

double Orchestra::timeToSpeak(const Instrument& instrument, int pitch) {
    const Audio audio = render(instrument, {{0, 90, pitch}}, 0.1);
    const double loud = 0.2 * peak(audio);
    const auto heard = std::ranges::find_if(audio, [&](float sample) { return std::abs(sample) > loud; });
    return std::min(static_cast<double>(heard - audio.begin()) / 2 / kRate, kSlowest);
}

Audio Orchestra::render(const Instrument& instrument, const std::vector<KeyEvent>& events, double seconds) {
    fluid_synth_t* synth = synth_->synth;
    const int channel = instrument.drums ? 9 : 0;
    std::array<float, 2 * 256> remains;  // of what was played before
    fluid_synth_all_sounds_off(synth, -1);
    fluid_synth_write_float(synth, 256, remains.data(), 0, 2, remains.data(), 1, 2);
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
    for (const KeyEvent& event : events) {
        playUntil(event.frame);
        if (event.velocity) fluid_synth_noteon(synth, channel, event.pitch, event.velocity);
        else fluid_synth_noteoff(synth, channel, event.pitch);
    }
    playUntil(audio.size() / 2);
    return audio;
}

}  // namespace songsmith
