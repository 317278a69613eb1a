#include "engine/sound/Samples.h"

#include <sndfile.h>

namespace engine {
namespace {
constexpr std::int64_t kAtOnce = 1 << 16;  // frames decoded before the clip is handed out: about a millisecond's work
constexpr std::int64_t kChunk = 4096;
constexpr double kLongest = 3 * 3600;  // seconds; a damaged header may announce anything

struct Bytes {
    std::vector<std::uint8_t> data;
    sf_count_t at = 0;
};
SF_VIRTUAL_IO kBytesReader{
    [](void* user) { return static_cast<sf_count_t>(static_cast<Bytes*>(user)->data.size()); },
    [](sf_count_t offset, int whence, void* user) {
        auto& b = *static_cast<Bytes*>(user);
        const auto size = static_cast<sf_count_t>(b.data.size());
        const sf_count_t origin = whence == SEEK_CUR ? b.at : whence == SEEK_END ? size : 0;
        return b.at = std::clamp<sf_count_t>(origin + offset, 0, size);
    },
    [](void* to, sf_count_t count, void* user) {
        auto& b = *static_cast<Bytes*>(user);
        count = std::clamp<sf_count_t>(count, 0, static_cast<sf_count_t>(b.data.size()) - b.at);
        std::memcpy(to, b.data.data() + b.at, static_cast<std::size_t>(count));
        b.at += count;
        return count;
    },
    [](const void*, sf_count_t, void*) { return sf_count_t{0}; },
    [](void* user) { return static_cast<Bytes*>(user)->at; },
};
}  // namespace

struct Samples::Decoder {
    ~Decoder() {
        if (file) sf_close(file);
    }
    Bytes bytes;
    SF_INFO info{};
    SNDFILE* file = nullptr;
    std::vector<float> chunk;
};

Samples::Samples(int channels, int rate, std::int64_t frames)
    : channels_(channels),
      rate_(rate),
      frames_(frames),
      data_(new(std::nothrow) std::int16_t[static_cast<std::size_t>(frames * channels)]) {}

Samples::~Samples() {
    dropped_ = true;
    if (worker_.joinable()) worker_.join();
}

std::shared_ptr<Samples> Samples::FromFile(const std::string& path, std::string& error) {
    auto decoder = std::make_unique<Decoder>();
    decoder->file = sf_open(path.c_str(), SFM_READ, &decoder->info);
    return Decode(std::move(decoder), error);
}
std::shared_ptr<Samples> Samples::FromBytes(std::vector<std::uint8_t> bytes, std::string& error) {
    auto decoder = std::make_unique<Decoder>();
    decoder->bytes.data = std::move(bytes);
    decoder->file = sf_open_virtual(&kBytesReader, SFM_READ, &decoder->info, &decoder->bytes);
    return Decode(std::move(decoder), error);
}
std::shared_ptr<Samples> Samples::FromFloats(std::span<const float> interleaved, int channels, int rate) {
    const auto frames = static_cast<std::int64_t>(interleaved.size()) / channels;
    std::shared_ptr<Samples> samples(new Samples(channels, rate, frames));
    samples->Store(interleaved.data(), frames);
    return samples;
}

std::shared_ptr<Samples> Samples::Decode(std::unique_ptr<Decoder> decoder, std::string& error) {
    const SF_INFO& info = decoder->info;
    if (!decoder->file) {
        error = sf_strerror(nullptr);
        return nullptr;
    }
    if (info.frames <= 0 || info.channels <= 0 || info.samplerate <= 0 ||
        static_cast<double>(info.frames) > kLongest * info.samplerate) {
        error = "no sound of a possible length";
        return nullptr;
    }
    std::shared_ptr<Samples> samples(new Samples(info.channels, info.samplerate, info.frames));
    if (!samples->data_) {
        error = "too long for the memory";
        return nullptr;
    }
    decoder->chunk.resize(static_cast<std::size_t>(kChunk * info.channels));
    bool more = true;
    while (more && samples->Ready() < kAtOnce) more = samples->DecodeSome(*decoder);
    if (samples->Frames() == 0) {
        error = "no sound could be decoded";
        return nullptr;
    }
    if (more) {
        samples->worker_ = std::thread([s = samples.get(), d = std::move(decoder)] {
            while (!s->dropped_ && s->DecodeSome(*d)) {}
        });
    }
    return samples;
}

bool Samples::DecodeSome(Decoder& decoder) {
    const std::int64_t left = Frames() - Ready();
    const sf_count_t got = left > 0 ? sf_readf_float(decoder.file, decoder.chunk.data(), std::min(left, kChunk)) : 0;
    if (got > 0) {
        Store(decoder.chunk.data(), got);
        return true;
    }
    if (left > 0) {
        damaged_ = true;
        frames_ = Ready();
    }
    return false;
}

void Samples::Store(const float* interleaved, std::int64_t frames) {
    const std::int64_t ready = Ready();
    std::int16_t* to = data_.get() + ready * channels_;
    for (std::int64_t i = 0; i < frames * channels_; ++i) {
        const float value = interleaved[i] * 32768.0f;
        to[i] = static_cast<std::int16_t>(std::lrintf(value > -32768.0f ? std::min(value, 32767.0f) : -32768.0f));
    }
    ready_.store(ready + frames, std::memory_order_release);
}

void Samples::WaitUntilReady() const {
    while (Ready() < Frames()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

void Samples::ReadStereo(std::int64_t from, std::int64_t count, bool loop, float* out) const {
    constexpr float kScale = 1 / 32768.0f;
    const std::int64_t length = Frames(), ready = Ready();
    const int right = channels_ > 1 ? 1 : 0;
    while (count > 0) {
        std::int64_t at = from;
        if (loop) at = ((at % length) + length) % length;
        std::int64_t run;
        if (at < 0 || at >= ready) {
            run = std::min(count, at < 0 ? -at : loop ? length - at : count);
            std::fill_n(out, run * 2, 0.0f);
        } else {
            run = std::min(count, ready - at);
            const std::int16_t* in = data_.get() + at * channels_;
            for (std::int64_t i = 0; i < run; ++i, in += channels_) {
                out[i * 2] = static_cast<float>(in[0]) * kScale;
                out[i * 2 + 1] = static_cast<float>(in[right]) * kScale;
            }
        }
        from += run;
        out += run * 2;
        count -= run;
    }
}

void Samples::ReadAll(std::vector<float>& interleaved) const {
    WaitUntilReady();
    interleaved.resize(static_cast<std::size_t>(Ready() * channels_));
    for (std::size_t i = 0; i < interleaved.size(); ++i) interleaved[i] = static_cast<float>(data_[i]) / 32768.0f;
}

}  // namespace engine
