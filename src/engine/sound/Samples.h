#pragma once
#include <mutex>

#include "engine/base/Prelude.h"

namespace engine {

// A decoded sound in memory. A worker decodes it, while it can already be played: what sounds has its beginning decoded
// first. Shared by the clip and whatever still sounds.
class Samples {
public:
    // Null for what is no sound: see the log.
    static std::shared_ptr<Samples> Load(const std::string& path);
    using File = std::shared_ptr<const std::string>;
    // From any thread, with only the beginning decoded.
    static std::shared_ptr<Samples> Open(const std::string& path);
    static std::shared_ptr<Samples> Open(File file, const std::string& name);
    Samples(std::span<const float> interleaved, int channels, int rate);
    ~Samples();

    int Channels() const { return channels_; }
    int Rate() const { return rate_; }
    std::int64_t Frames() const { return frames_.load(std::memory_order_relaxed); }
    std::int64_t Ready() const { return ready_.load(std::memory_order_acquire); }  // frames that are decoded
    void DecodeUntil(std::int64_t frame);
    static std::shared_ptr<Samples> DecodeLater(std::shared_ptr<Samples> samples, const std::string& name);
    // To the end, for as long as somebody wants it, on a worker.
    static void DecodeAll(const std::weak_ptr<Samples>& samples, const std::string& name);
    // For a long sound that one source plays on and on: from now on only its beginning and what is near that source
    // have memory, and a worker decodes the rest again when its turn comes. The source says where it is.
    void Stream();
    static void KeepNear(const std::shared_ptr<Samples>& samples, std::int64_t frame);
    // Only the beginning stays, while nothing plays it: the next who does has the rest decoded anew.
    static void Rest(const std::shared_ptr<Samples>& samples);
    static void Wake(const std::shared_ptr<Samples>& samples, const std::string& name);
    std::size_t HeldBytes() const;
    static constexpr std::int64_t kBeginning = 1 << 14;  // frames, a third of a second: the worker is ahead by then

    // Two floats a frame; what lies outside or is not decoded yet is silence, unless it loops.
    void ReadStereo(std::int64_t from, std::int64_t count, bool loop, float* out) const;
    // The same from between samples on, and at a speed of its own.
    void ReadStereo(double place, double step, bool loop, float* out, int count) const;
    std::vector<float> Read(std::int64_t first, std::int64_t frames);  // all channels, decoded if need be

private:
    struct Decoder;
    Samples(int channels, int rate, std::int64_t frames);
    static std::shared_ptr<Samples> Begin(std::unique_ptr<Decoder> decoder, const std::string& name);
    bool DecodeMore();  // from any thread; false at the end
    bool CanOpenAgain() const { return body_ || !file_.empty(); }
    void OpenAgain();
    void Store(const float* interleaved, std::int64_t at, std::int64_t frames);
    void DecodeNear(std::int64_t part);
    void DecodePart(std::int64_t part);
    void DropPart(std::int64_t part);
    void Drop(std::int64_t first, std::int64_t end);

    int channels_, rate_;
    std::int64_t announced_;  // frames that the file's header promises
    std::atomic<std::int64_t> frames_, ready_ = 0;
    std::unique_ptr<std::int16_t[]> data_;  // half the memory of floats, and no less than a song holds
    std::mutex decoding_;
    std::unique_ptr<Decoder> decoder_;
    std::string file_;  // the path it came from; empty when `body_` holds the file
    File body_;         // the file itself, in memory
    bool rests_ = false;
    std::atomic<bool> isRead_ = false;  // whoever measures a sound does so again, and would have to wait
    std::atomic<bool> streams_ = false;
    std::int64_t near_ = -1;   // part that the source was last in
    std::vector<char> parts_;  // of a stream: which are decoded
};

}  // namespace engine
