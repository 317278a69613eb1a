#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace songsmith {

constexpr int kRate = 44100;

// Interleaved stereo at kRate.
using Audio = std::vector<float>;

// Integrated loudness in LUFS: weighted as the ear weighs it, silence left out (ITU-R BS.1770).
double loudness(const Audio& audio);
std::vector<double> powers(const Audio& audio);  // as the ear weighs them, of each tenth of a second
double toLufs(double power);
double peak(const Audio& audio);

Audio readAudio(const std::filesystem::path& file);
std::string readComment(const std::filesystem::path& file);
void writeOgg(const Audio& audio, const std::filesystem::path& file, const std::string& comment = {});

}  // namespace songsmith
