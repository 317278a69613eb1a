/*
 * Writes interleaved stereo floats as a 16-bit WAV file through libsndfile. The handle lives as
 * long as the WavFile, whose destructor closes it.
 */
#include "engine/sound/WavFile.h"

#include <sndfile.h>

namespace engine {

std::unique_ptr<WavFile> WavFile::Create(const std::string& path, int rate, std::string& error) {
    SF_INFO info{};
    info.samplerate = rate;
    info.channels = 2;
    info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    auto wav = std::make_unique<WavFile>();
    wav->file_ = sf_open(path.c_str(), SFM_WRITE, &info);
    if (wav->file_) return wav;
    // Without a handle, libsndfile reports the error of the last failed open.
    error = sf_strerror(nullptr);
    return nullptr;
}
WavFile::~WavFile() {
    if (file_) sf_close(file_);
}
void WavFile::Write(std::span<const float> stereo) {
    // The count is in frames: 1024 floats are 512 frames.
    sf_writef_float(file_, stereo.data(), static_cast<sf_count_t>(stereo.size() / 2));
}

}  // namespace engine
