#include "Mixer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <numbers>

#include "Synthesizer.h"
#include "Tone.h"

namespace songsmith {
namespace {

constexpr double kPartLoudness = -22;  // of a part with gain 0, LUFS
constexpr double kSongLoudness = -14;
constexpr double kTouchBelow = 6;    // of the piano that doubles slow instruments, dB
constexpr double kRing = 3;          // after the last release, seconds ...
constexpr double kLongestEnd = 4.6;  // ... but the player does not wait longer than this after the last note
constexpr float kCeiling = 0.84f;    // -1.5 dB: lossy coding adds a little

float fromDecibels(double decibels) { return static_cast<float>(std::pow(10, decibels / 20)); }

void scale(Audio& audio, float factor) {
    for (float& sample : audio) sample *= factor;
}

void lowpass(Audio& audio, float cutoff) {
    const float keep = std::exp(-2 * std::numbers::pi_v<float> * cutoff / kRate);
    std::array<float, 4> state{};  // two gentle stages a side
    for (size_t i = 0; i < audio.size(); ++i) {
        float& one = state[i % 2];
        float& two = state[2 + i % 2];
        one += (1 - keep) * (audio[i] - one);
        two += (1 - keep) * (one - two);
        audio[i] = two;
    }
}

// Two slowly moving copies, one a side.
void widen(Audio& audio, float amount) {
    const Audio dry = audio;
    for (size_t i = 0; i < audio.size() / 2; ++i) {
        const float turn = 2 * std::numbers::pi_v<float> * 0.6f * static_cast<float>(i) / kRate;
        for (int side = 0; side < 2; ++side) {
            const float delay = 0.001f * kRate * (11 + 2.5f * std::sin(turn + (side ? 2.1f : 0.f)));
            const auto whole = static_cast<size_t>(delay);
            if (i < whole + 1) continue;
            const float part = delay - static_cast<float>(whole);
            const float late = std::lerp(dry[2 * (i - whole) + side], dry[2 * (i - whole - 1) + side], part);
            audio[2 * i + side] += (side ? -amount : amount) * late;
        }
    }
}

void pan(Audio& audio, float place) {
    const float angle = (place / 100 + 1) * std::numbers::pi_v<float> / 4;
    const float left = std::numbers::sqrt2_v<float> * std::cos(angle),
                right = std::numbers::sqrt2_v<float> * std::sin(angle);
    for (size_t i = 0; i < audio.size(); i += 2) {
        audio[i] *= left;
        audio[i + 1] *= right;
    }
}

// Makes room for every kick drum, which is what makes dance music breathe.
void duck(Audio& audio, const std::vector<double>& kicks, float depth) {
    for (size_t k = 0; k < kicks.size(); ++k) {
        const auto from = static_cast<size_t>(kicks[k] * kRate);
        const auto to = k + 1 < kicks.size() ? static_cast<size_t>(kicks[k + 1] * kRate) : from + kRate;
        for (size_t i = from; i < to && 2 * i + 1 < audio.size(); ++i) {
            const float time = static_cast<float>(i - from) / kRate;
            const float push = depth * std::min(time / 0.004f, 1.f) * std::exp(-time / 0.11f);
            audio[2 * i] *= 1 - push;
            audio[2 * i + 1] *= 1 - push;
        }
    }
}

// From side to side, three eighths apart.
void addEcho(Audio& mix, const Audio& send, float tempo) {
    const auto delay = static_cast<size_t>(kRate * 45 / tempo);
    Audio line(2 * delay);
    std::array<float, 2> dull{};
    for (size_t i = 0; i < mix.size(); i += 2) {
        const size_t at = i % line.size();
        const float left = line[at], right = line[at + 1];
        mix[i] += left;
        mix[i + 1] += right;
        dull[0] += 0.35f * (right - dull[0]);
        dull[1] += 0.35f * (left - dull[1]);
        line[at] = 0.7f * (send[i] + send[i + 1]) / 2 + 0.45f * dull[0];
        line[at + 1] = 0.45f * dull[1] + 0.25f * send[i + 1];
    }
}

// A hall: eight delays that feed each other.
void addHall(Audio& mix, const Audio& send) {
    constexpr std::array<size_t, 8> kLengths = {1427, 1637, 1871, 2053, 2273, 2447, 2671, 2887};
    constexpr size_t kBefore = kRate * 18 / 1000;
    constexpr double kSeconds = 1.9;
    std::array<std::vector<float>, 8> lines;
    std::array<float, 8> feedback{}, dull{};
    for (size_t l = 0; l < 8; ++l) {
        lines[l].resize(kLengths[l]);
        feedback[l] = static_cast<float>(std::pow(10, -3. * static_cast<double>(kLengths[l]) / kRate / kSeconds));
    }
    for (size_t frame = kBefore; frame < mix.size() / 2; ++frame) {
        std::array<float, 8> out{};
        float sum = 0;
        for (size_t l = 0; l < 8; ++l) {
            dull[l] += 0.55f * (lines[l][frame % kLengths[l]] - dull[l]);
            out[l] = dull[l];
            sum += out[l];
        }
        for (size_t l = 0; l < 8; ++l) {
            const float in = send[2 * (frame - kBefore) + l % 2];
            lines[l][frame % kLengths[l]] = in + feedback[l] * (out[l] - sum / 4);
        }
        mix[2 * frame] += 0.35f * (out[0] - out[2] + out[4] - out[6]);
        mix[2 * frame + 1] += 0.35f * (out[1] - out[3] + out[5] - out[7]);
    }
}

// Turns down before a peak arrives, so nothing is ever cut off: what is over the ceiling by `share` of it.
void limit(Audio& audio, float ceiling, float share) {
    constexpr size_t kAhead = kRate * 4 / 1000;
    const size_t frames = audio.size() / 2;
    std::vector<float> gains(frames, 1);
    std::deque<std::pair<size_t, float>> lowest;  // of the window that begins at the current frame
    const auto need = [&](size_t i) {
        const float level = std::max(std::abs(audio[2 * i]), std::abs(audio[2 * i + 1]));
        return level > ceiling ? std::pow(ceiling / level, share) : 1.f;
    };
    for (size_t i = 0; i < frames + kAhead; ++i) {
        if (i < frames) {
            const float gain = need(i);
            while (!lowest.empty() && lowest.back().second >= gain) lowest.pop_back();
            lowest.emplace_back(i, gain);
        }
        if (i < kAhead) continue;
        while (lowest.front().first < i - kAhead) lowest.pop_front();
        gains[i - kAhead] = lowest.front().second;
    }
    double sum = 0;  // a moving average no longer than the window reaches the lowest gain in time
    float slow = 1;
    std::vector<float> smooth(frames);
    for (size_t i = 0; i < frames; ++i) {
        slow = std::min(gains[i], slow + (1 - slow) * 0.0004f);
        smooth[i] = slow;
    }
    for (size_t i = 0; i < frames; ++i) {
        sum += smooth[i];
        if (i >= kAhead) sum -= smooth[i - kAhead];
        const auto gain = static_cast<float>(sum / static_cast<double>(std::min(i + 1, kAhead)));
        audio[2 * i] *= gain;
        audio[2 * i + 1] *= gain;
    }
    if (share == 1)
        std::ranges::transform(audio, audio.begin(), [&](float s) { return std::clamp(s, -ceiling, ceiling); });
}

// A slow hand on the fader: quiet passages stay quiet, yet can be heard on a phone.
void ride(Audio& audio) {
    constexpr size_t kStep = kRate / 10, kReach = 20;  // blocks; looks two seconds back and ahead
    constexpr double kEvenness = 0.35, kMost = 10;
    const size_t steps = audio.size() / 2 / kStep + 1;
    std::vector<double> power(steps), gain(steps + 1);
    double whole = 0;
    for (size_t i = 0; i < audio.size(); ++i) power[i / 2 / kStep] += audio[i] * audio[i] / kStep;
    for (double p : power) whole += p / static_cast<double>(steps);
    for (size_t s = 0; s < steps; ++s) {
        const size_t from = s > kReach ? s - kReach : 0, to = std::min(steps, s + kReach + 1);
        double near = 0;
        for (size_t i = from; i < to; ++i) near += power[i] / static_cast<double>(to - from);
        gain[s] = std::clamp(-kEvenness * 10 * std::log10(near / whole + 1e-9), -kMost, kMost);
    }
    gain[steps] = gain[steps - 1];
    for (size_t i = 0; i < audio.size(); ++i) {
        const double at = static_cast<double>(i / 2) / kStep;
        const auto s = static_cast<size_t>(at);
        audio[i] *= fromDecibels(std::lerp(gain[s], gain[s + 1], at - static_cast<double>(s)));
    }
}

void fadeOut(Audio& audio, double seconds) {
    const size_t frames = audio.size() / 2, fade = std::min(frames, static_cast<size_t>(seconds * kRate));
    for (size_t i = 0; i < fade; ++i) {
        const float gain = static_cast<float>(fade - i) / static_cast<float>(fade);
        audio[2 * (frames - fade + i)] *= gain * gain;
        audio[2 * (frames - fade + i) + 1] *= gain * gain;
    }
}

void master(Audio& audio) {
    const Audio mix = audio;
    double gain = kSongLoudness - loudness(mix);
    for (int pass = 0; pass < 3; ++pass) {  // the limiter takes a little away: give it back
        audio = mix;
        scale(audio, fromDecibels(gain));
        limit(audio, 0.4f, 0.6f);
        limit(audio, kCeiling, 1);
        gain += kSongLoudness - loudness(audio);
    }
}

// Strings and bars that ring on while a pedal is down.
bool rings(const Instrument& with) {
    constexpr std::array kPrograms = {0, 1, 4, 8, 9, 10, 11, 15, 24, 25, 46};
    return !with.drums && !with.patch && std::ranges::find(kPrograms, with.program) != kPrograms.end();
}

// Broken chords ring until the next one.
std::vector<Sound> withPedal(std::vector<Sound> sounds, const std::vector<double>& changes) {
    for (Sound& sound : sounds) {
        const auto change = std::ranges::upper_bound(changes, sound.start + 0.01);
        if (sound.pedal && change != changes.end()) sound.end = std::max(sound.end, *change);
    }
    return sounds;
}

// Hats to one side, cymbals and shakers to the other, as a listener before the band hears them.
Audio playKit(Orchestra& orchestra, const Instrument& with, const std::vector<Sound>& sounds, double seconds) {
    constexpr std::array kRight = {42, 44, 46, 54, 56, 63};
    constexpr std::array kLeft = {49, 51, 53, 55, 57, 64, 69, 70, 75, 76, 81};
    Audio kit(2 * static_cast<size_t>(seconds * kRate));
    for (const int side : {-1, 0, 1}) {
        std::vector<Sound> some;
        std::ranges::copy_if(sounds, std::back_inserter(some), [&](const Sound& sound) {
            const bool right = std::ranges::find(kRight, sound.pitch) != kRight.end();
            return side == (right ? 1 : std::ranges::find(kLeft, sound.pitch) != kLeft.end() ? -1 : 0);
        });
        if (some.empty()) continue;
        Audio part = orchestra.play(with, some, seconds);
        pan(part, 45.f * static_cast<float>(side));
        for (size_t i = 0; i < kit.size(); ++i) kit[i] += part[i];
    }
    return kit;
}

// A cymbal swells into each great moment: its sound backwards.
void addSwells(Audio& mix, const Score& score, const Performance& performance, Orchestra& orchestra) {
    constexpr double kLength = 1.8;
    constexpr float kPeak = 0.18f;
    Audio cymbal;
    for (size_t s = 1; s < score.form.size(); ++s) {
        const Section &before = score.sections.at(score.form[s - 1]), &now = score.sections.at(score.form[s]);
        if (now.mood < 3 || now.mood <= before.mood) continue;
        if (cymbal.empty()) {
            const Sound stroke{.end = kLength, .pitch = 57, .velocity = 110};
            cymbal = orchestra.play(instrument("room-drums"), {&stroke, 1}, kLength);
            std::ranges::reverse(cymbal);
            scale(cymbal, kPeak / static_cast<float>(peak(cymbal)));
        }
        const auto end = 2 * static_cast<size_t>(performance.sections[s] * kRate);
        for (size_t i = 0; i < cymbal.size() && i < end && end - i < mix.size(); ++i) {
            mix[end - i - 1] += cymbal[cymbal.size() - i - 1];
        }
    }
}

struct Stem {
    const Part* part;
    Audio audio;
    std::vector<double> powers;
};

// Whoever plays what is tapped must be heard among the others. Adds to `leads` how well they are in each section.
void lift(Stem& stem, const std::vector<double>& all, const Score& score, const Performance& performance,
          std::vector<double>& leads) {
    constexpr double kBelow = -2, kMost = 6;  // dB against all others together
    std::vector<double> gains(all.size() + 1);
    for (size_t s = 0; s < score.form.size(); ++s) {
        const Section& section = score.sections.at(score.form[s]);
        if (section.tiles.empty() || section.tiles[0] != stem.part->name) continue;
        const auto step = [&](size_t i) {
            const double seconds = i < performance.sections.size() ? performance.sections[i] : performance.end;
            return std::min(static_cast<size_t>(std::max(0., seconds * 10)), all.size());
        };
        double own = 1e-12, others = 1e-12;
        for (size_t i = step(s); i < step(s + 1); ++i) {
            own += stem.powers[i];
            others += std::max(0., all[i] - stem.powers[i]);
        }
        const double lead = 10 * std::log10(own / others), raise = std::clamp(kBelow - lead, 0., kMost);
        leads.push_back(lead + raise);
        std::fill(gains.begin() + static_cast<long>(step(s)), gains.begin() + static_cast<long>(step(s + 1)), raise);
    }
    for (size_t i = 0; i < stem.audio.size(); ++i) {
        const double at = std::min(static_cast<double>(i) / 2 / (kRate / 10), static_cast<double>(all.size()) - 0.001);
        const auto now = static_cast<size_t>(at);
        stem.audio[i] *= fromDecibels(std::lerp(gains[now], gains[now + 1], at - static_cast<double>(now)));
    }
}

}  // namespace

Recording record(const Score& score, const Performance& performance, Orchestra& orchestra) {
    std::vector<double> kicks;
    for (size_t p = 0; p < score.parts.size(); ++p) {
        if (!instrument(score.parts[p].instrument).drums) continue;
        for (const Sound& sound : performance.parts[p]) {
            if (sound.pitch == 36) kicks.push_back(sound.start);
        }
    }
    std::ranges::sort(kicks);

    const double seconds = std::min(performance.end + kRing, performance.lastStart + kLongestEnd);
    Audio mix(2 * static_cast<size_t>(seconds * kRate)), hall(mix.size()), echo(mix.size());
    const auto add = [&](const Stem& stem) {
        for (size_t i = 0; i < mix.size(); ++i) {
            mix[i] += stem.audio[i];
            hall[i] += stem.audio[i] * stem.part->room / 100;
            echo[i] += stem.audio[i] * stem.part->echo / 100;
        }
    };
    const auto leads = [&](const Part& part) {
        return std::ranges::any_of(score.form, [&](const std::string& name) {
            const std::vector<std::string>& tiles = score.sections.at(name).tiles;
            return !tiles.empty() && tiles[0] == part.name;
        });
    };
    std::vector<Stem> leading;
    std::vector<double> all;
    for (size_t p = 0; p < score.parts.size(); ++p) {
        const Part& part = score.parts[p];
        const Instrument& with = instrument(part.instrument);
        const std::vector<Sound>& sounds = performance.parts[p];
        if (sounds.empty()) continue;
        Stem stem{&part, {}, {}};
        if (with.patch) {
            stem.audio.resize(mix.size());
            synthesize(*with.patch, sounds, stem.audio, kRate);
        } else if (with.drums) {
            stem.audio = playKit(orchestra, with, sounds, seconds);
        } else {
            stem.audio = orchestra.play(with, rings(with) ? withPedal(sounds, performance.changes) : sounds, seconds);
        }
        if (with.low < 40 && !with.drums) addOvertones(stem.audio);
        if (part.lowpass > 0) lowpass(stem.audio, part.lowpass);
        scale(stem.audio, fromDecibels(kPartLoudness + part.gain - loudness(stem.audio)));
        if (leads(part) && !with.patch && orchestra.swells(with, sounds[sounds.size() / 2].pitch)) {
            Audio touch = orchestra.play(instrument("piano"), sounds, seconds);  // gives each tap a beginning
            scale(touch, fromDecibels(kPartLoudness + part.gain - kTouchBelow - loudness(touch)));
            for (size_t i = 0; i < touch.size(); ++i) stem.audio[i] += touch[i];
        }
        if (with.low >= 40) widen(stem.audio, part.wide / 100);
        pan(stem.audio, part.pan);
        if (part.duck > 0) duck(stem.audio, kicks, part.duck / 100);
        stem.powers = powers(stem.audio);
        all.resize(stem.powers.size());
        for (size_t i = 0; i < all.size(); ++i) all[i] += stem.powers[i];
        if (leads(part)) leading.push_back(std::move(stem));
        else add(stem);
    }
    std::vector<double> clearness;
    for (Stem& stem : leading) {
        lift(stem, all, score, performance, clearness);
        add(stem);
    }
    addSwells(mix, score, performance, orchestra);
    addEcho(mix, echo, score.tempo);
    addHall(mix, hall);
    balanceTone(mix);
    ride(mix);
    fadeOut(mix, kRing * 0.8);
    master(mix);
    return {std::move(mix), std::move(clearness)};
}

}  // namespace songsmith
