#pragma once
#include "engine/base/Ref.h"

namespace engine {

class Samples;

// A sound that can be played: OGG, MP3, WAV or FLAC. What cannot be decoded gives none, and a line in the log.
class Clip : public Object {
public:
    static std::unique_ptr<Clip> FromFile(const std::string& path);
    static std::unique_ptr<Clip> FromBytes(std::vector<std::uint8_t> bytes, std::string name);
    static std::unique_ptr<Clip> FromSamples(std::span<const float> interleaved, int channels, int rate,
                                             std::string name);
    Clip(std::string name, std::shared_ptr<Samples> samples);
    ~Clip() override;

    std::string name;
    double Length() const;  // seconds
    std::int64_t Frames() const;
    int Channels() const;
    int Rate() const;  // frames a second
    // All of it, channels interleaved, -1 to 1. Waits for what is still being decoded.
    std::vector<float> ReadSamples() const;
    const std::shared_ptr<Samples>& Data() const { return samples_; }

private:
    std::shared_ptr<Samples> samples_;
};

}  // namespace engine
