#pragma once
#include <thread>

#include "engine/base/Prelude.h"

namespace engine {

// A decoded sound in memory. Short ones are decoded at once, long ones by a thread of their own while they can already
// be played: a minute takes about a tenth of a second. Shared by the clip and whatever still sounds.
class Samples {
public:
    // Null, with the reason in `error`, for what is no sound.
    static std::shared_ptr<Samples> FromFile(const std::string& path, std::string& error);
    static std::shared_ptr<Samples> FromBytes(std::vector<std::uint8_t> bytes, std::string& error);
    static std::shared_ptr<Samples> FromFloats(std::span<const float> interleaved, int channels, int rate);
    ~Samples();

    int Channels() const { return channels_; }
    int Rate() const { return rate_; }
    std::int64_t Frames() const { return frames_.load(std::memory_order_relaxed); }
    std::int64_t Ready() const { return ready_.load(std::memory_order_acquire); }  // frames that are decoded
    bool Damaged() const { return damaged_.load(std::memory_order_relaxed); }      // less came out than was announced
    void WaitUntilReady() const;

    // Two floats a frame; what lies outside or is not decoded yet is silence, unless it loops.
    void ReadStereo(std::int64_t from, std::int64_t count, bool loop, float* out) const;
    void ReadAll(std::vector<float>& interleaved) const;

private:
    struct Decoder;
    Samples(int channels, int rate, std::int64_t frames);
    static std::shared_ptr<Samples> Decode(std::unique_ptr<Decoder> decoder, std::string& error);
    bool DecodeSome(Decoder& decoder);  // false at the end
    void Store(const float* interleaved, std::int64_t frames);

    int channels_, rate_;
    std::atomic<std::int64_t> frames_, ready_ = 0;
    std::atomic<bool> damaged_ = false, dropped_ = false;
    std::unique_ptr<std::int16_t[]> data_;  // half the memory of floats, and no less than a song holds
    std::thread worker_;
};

}  // namespace engine
