#include "Audio.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>
#include <stdexcept>

#include <sndfile.hh>

#include "Biquad.h"

namespace songsmith {
namespace {

// The head brightens what comes from the front ...
Biquad headShelf() {
    const double k = std::tan(std::numbers::pi * 1681.974450955533 / kRate), q = 0.7071752369554196;
    const double high = std::pow(10, 3.999843853973347 / 20), middle = std::pow(high, 0.4996667741545416);
    const double a0 = 1 + k / q + k * k;
    return {(high + middle * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - middle * k / q + k * k) / a0,
            2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}

// ... and the ear hears little of the lowest tones.
Biquad lowCut() {
    const double k = std::tan(std::numbers::pi * 38.13547087602444 / kRate), q = 0.5003270373238773;
    const double a0 = 1 + k / q + k * k;
    return {1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}

}  // namespace

double toLufs(double power) { return -0.691 + 10 * std::log10(power + 1e-12); }

std::vector<double> powers(const Audio& audio) {
    constexpr size_t kStep = kRate / 10;
    std::vector<double> steps(audio.size() / 2 / kStep);
    StereoBiquad shelf(headShelf()), cut(lowCut());
    const float* sample = audio.data();
    for (double& step : steps) {
        StereoBiquad::Pair power{};
        for (size_t i = 0; i < kStep; ++i, sample += 2) {
            const StereoBiquad::Pair heard = cut.next(shelf.next({sample[0], sample[1]}));
            power += heard * heard;
        }
        step = (power[0] + power[1]) / kStep;
    }
    return steps;
}

double loudness(const Audio& audio) {
    const std::vector<double> steps = powers(audio);  // blocks of 0.4 s overlap by three quarters
    std::vector<double> blocks;
    for (size_t i = 0; i + 4 <= steps.size(); ++i) {
        const double power = (steps[i] + steps[i + 1] + steps[i + 2] + steps[i + 3]) / 4;
        if (toLufs(power) > -70) blocks.push_back(power);
    }
    const auto mean = [&] {
        return blocks.empty() ? 0 : std::accumulate(blocks.begin(), blocks.end(), 0.) / blocks.size();
    };
    const double gate = toLufs(mean()) - 10;
    std::erase_if(blocks, [&](double power) { return toLufs(power) < gate; });
    return toLufs(mean());
}

double peak(const Audio& audio) {
    double highest = 0;
    for (float sample : audio) highest = std::max<double>(highest, std::abs(sample));
    return highest;
}

Audio readAudio(const std::filesystem::path& file) {
    SndfileHandle in(file.string());
    if (in.error() || in.channels() != 2 || in.samplerate() != kRate) {
        throw std::runtime_error(file.string() + ": no stereo recording at 44.1 kHz");
    }
    Audio audio(2 * in.frames());
    audio.resize(2 * in.readf(audio.data(), in.frames()));
    return audio;
}

std::string readComment(const std::filesystem::path& file) {
    const SndfileHandle in(file.string());
    const char* comment = in.getString(SF_STR_COMMENT);
    return comment ? comment : "";
}

void writeOgg(const Audio& audio, const std::filesystem::path& file, const std::string& comment) {
    SndfileHandle out(file.string(), SFM_WRITE, SF_FORMAT_OGG | SF_FORMAT_VORBIS, 2, kRate);
    if (out.error()) throw std::runtime_error(file.string() + ": " + out.strError());
    double quality = 0.4;
    out.command(SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    if (!comment.empty()) out.setString(SF_STR_COMMENT, comment.c_str());
    constexpr sf_count_t kChunk = 4096;  // the encoder keeps a whole call on its stack
    const auto frames = static_cast<sf_count_t>(audio.size() / 2);
    for (sf_count_t at = 0; at < frames; at += kChunk) {
        if (out.writef(audio.data() + 2 * at, std::min(kChunk, frames - at)) <= 0) {
            throw std::runtime_error(file.string() + ": " + out.strError());
        }
    }
}

}  // namespace songsmith
