#include "engine/sound/Samples.h"

#include <sndfile.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/files/FileWriter.h"
#include "engine/time/Workers.h"

namespace engine {
namespace {
constexpr std::int64_t kChunk = 4096;    // frames; the first chunk tells whether it is a sound at all
constexpr std::int64_t kPart = 1 << 16;  // frames, a second and a half: what a stream decodes and drops at a time
constexpr std::int64_t kPartsAhead = 3, kPartsHeld = kPartsAhead + 2;
constexpr double kLongest = 3 * 3600;  // seconds; a damaged header may announce anything

struct Bytes {
    std::span<const std::uint8_t> data;
    std::shared_ptr<const void> owner;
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
    explicit Decoder(const std::string& path) : file(sf_open(path.c_str(), SFM_READ, &info)) {}
    Decoder(std::span<const std::uint8_t> data, std::shared_ptr<const void> owner)
        : bytes{data, std::move(owner)}, file(sf_open_virtual(&kBytesReader, SFM_READ, &info, &bytes)) {}
    ~Decoder() {
        if (file) sf_close(file);
    }
    Bytes bytes;
    SF_INFO info{};
    SNDFILE* file = nullptr;
    std::vector<float> chunk;
    std::int64_t next = 0;  // frame
};

Samples::Samples(int channels, int rate, std::int64_t frames)
    : channels_(channels),
      rate_(rate),
      announced_(frames),
      frames_(frames),
      data_(new(std::nothrow) std::int16_t[static_cast<std::size_t>(frames * channels)]) {}
Samples::Samples(std::span<const float> interleaved, int channels, int rate)
    : Samples(channels, rate, static_cast<std::int64_t>(interleaved.size()) / channels) {
    Store(interleaved.data(), 0, Frames());
    ready_ = Frames();
}
Samples::~Samples() = default;

std::shared_ptr<Samples> Samples::Load(const std::string& path) {
    if (const File file = TheFileWriter().Unwritten(path)) return DecodeLater(Open(file, path), path);
    return DecodeLater(Open(path), path);
}
std::shared_ptr<Samples> Samples::Open(const std::string& path) {
    auto samples = Begin(std::make_unique<Decoder>(path), path);
    if (samples) samples->file_ = path;
    return samples;
}
std::shared_ptr<Samples> Samples::Open(File file, const std::string& name) {
    const std::span bytes(reinterpret_cast<const std::uint8_t*>(file->data()), file->size());
    auto samples = Begin(std::make_unique<Decoder>(bytes, file), name);
    if (samples) samples->body_ = std::move(file);
    return samples;
}

std::shared_ptr<Samples> Samples::Begin(std::unique_ptr<Decoder> decoder, const std::string& name) {
    const auto refuse = [&](const char* why) {
        LogError("cannot play the sound " + name + ": " + why);
        return nullptr;
    };
    const SF_INFO& info = decoder->info;
    if (!decoder->file) return refuse(sf_strerror(nullptr));
    if (info.frames <= 0 || static_cast<double>(info.frames) > kLongest * info.samplerate) {
        return refuse("no sound has such a length");
    }
    std::shared_ptr<Samples> samples(new Samples(info.channels, info.samplerate, info.frames));
    if (!samples->data_) return refuse("it is too long for the memory");
    decoder->chunk.resize(static_cast<std::size_t>(kChunk * info.channels));
    samples->decoder_ = std::move(decoder);

    while (samples->Ready() < kChunk && samples->DecodeMore()) {}
    return samples->Frames() > 0 ? samples : refuse("nothing of it can be decoded");
}
std::shared_ptr<Samples> Samples::DecodeLater(std::shared_ptr<Samples> samples, const std::string& name) {
    if (samples) TheWorkers().Run([weak = std::weak_ptr(samples), name] { DecodeAll(weak, name); });
    return samples;
}
void Samples::DecodeAll(const std::weak_ptr<Samples>& samples, const std::string& name) {
    while (const auto s = samples.lock()) {  // nobody needs the rest of what nobody plays
        if (s->DecodeMore()) continue;
        if (s->Frames() < s->announced_) LogWarning("the sound " + name + " is damaged and ends early");
        return;
    }
}

bool Samples::DecodeMore() {
    const std::lock_guard lock(decoding_);
    if (streams_ && Ready() >= kPartsAhead * kPart) return false;
    if (!decoder_ && (Ready() == Frames() || !CanOpenAgain())) return false;
    OpenAgain();
    const std::int64_t left = Frames() - Ready();
    const sf_count_t got =
        left > 0 ? sf_readf_float(decoder_->file, decoder_->chunk.data(), std::min(left, kChunk)) : 0;
    if (got > 0) {
        Store(decoder_->chunk.data(), Ready(), got);
        decoder_->next = Ready() + got;
        ready_.store(Ready() + got, std::memory_order_release);
        return true;
    }
    frames_ = Ready();  // less than was announced when it is damaged
    decoder_.reset();
    return false;
}
// What is decoded already is decoded once more: not every format can be entered exactly in its midst.
void Samples::OpenAgain() {
    if (decoder_) return;
    if (body_) {
        const std::span bytes(reinterpret_cast<const std::uint8_t*>(body_->data()), body_->size());
        decoder_ = std::make_unique<Decoder>(bytes, body_);
    } else decoder_ = std::make_unique<Decoder>(file_);
    decoder_->chunk.resize(static_cast<std::size_t>(kChunk * channels_));
    while (Ready() < Frames() && decoder_->next < Ready()) {
        const std::int64_t left = std::min(Ready() - decoder_->next, kChunk);
        const sf_count_t got = sf_readf_float(decoder_->file, decoder_->chunk.data(), left);
        if (got <= 0) break;
        decoder_->next += got;
    }
}
void Samples::DecodeUntil(std::int64_t frame) {
    while (Ready() < frame && DecodeMore()) {}
}

void Samples::Rest(const std::shared_ptr<Samples>& samples) {
    const std::lock_guard lock(samples->decoding_);
    const bool isWorthIt = samples->Frames() >= 2 * kBeginning && samples->Ready() > kBeginning;
    if (!isWorthIt || samples->isRead_ || samples->streams_ || !samples->CanOpenAgain()) return;
    samples->decoder_.reset();
    samples->rests_ = true;
    samples->ready_ = kBeginning;
    TheWorkers().Run([samples] {  // giving many pages back takes milliseconds
        const std::lock_guard lock(samples->decoding_);
        if (samples->Ready() == kBeginning) samples->Drop(kBeginning, samples->Frames());
    });
}
void Samples::Wake(const std::shared_ptr<Samples>& samples, const std::string& name) {
    if (std::exchange(samples->rests_, false)) DecodeLater(samples, name);
}

// ---------------------------------------------------------------- streams
void Samples::Stream() { streams_ = Frames() > 2 * kPartsHeld * kPart; }  // a shorter one is not worth it
void Samples::KeepNear(const std::shared_ptr<Samples>& samples, std::int64_t frame) {
    if (!samples->streams_ || std::exchange(samples->near_, frame / kPart) == frame / kPart) return;
    TheWorkers().Run([weak = std::weak_ptr(samples), part = frame / kPart] {
        if (const auto s = weak.lock()) s->DecodeNear(part);
    });
}
void Samples::DecodeNear(std::int64_t part) {
    const std::lock_guard lock(decoding_);
    const std::int64_t count = (Frames() + kPart - 1) / kPart;
    if (!CanOpenAgain()) {
        streams_ = false;
        return;
    }
    OpenAgain();
    if (parts_.empty() && Ready() == Frames()) {  // all of it was decoded before it was to be a stream
        parts_.assign(static_cast<std::size_t>(count), true);
    } else if (parts_.empty()) {
        const std::int64_t whole = Ready() / kPart;
        parts_.resize(static_cast<std::size_t>(count));
        std::fill_n(parts_.begin(), whole, true);
        for (std::int64_t i = whole + 1; i < count; ++i) DropPart(i);  // whatever was there before
        DecodePart(whole % count);
        ready_.store(Frames(), std::memory_order_release);  // what is not, is silence
    }
    for (std::int64_t i = 0; i < kPartsAhead; ++i) DecodePart((part + i) % count);
    for (std::int64_t i = 1; i < count; ++i) {
        const bool isNear = (i - part + 1 + count) % count <= kPartsAhead;  // the one before can still be heard
        if (!isNear && parts_[static_cast<std::size_t>(i)]) DropPart(i);
    }
}
void Samples::DecodePart(std::int64_t part) {
    if (std::exchange(parts_[static_cast<std::size_t>(part)], true)) return;
    const std::int64_t first = part * kPart, end = std::min(first + kPart, Frames());
    if (decoder_->next > first) decoder_->next = std::max<sf_count_t>(0, sf_seek(decoder_->file, 0, SEEK_SET));
    while (decoder_->next < end) {  // not every format can be entered exactly in its midst, so on the way there, too
        const std::int64_t until = decoder_->next < first ? first : end;
        const sf_count_t got =
            sf_readf_float(decoder_->file, decoder_->chunk.data(), std::min(until - decoder_->next, kChunk));
        if (got <= 0) break;
        if (decoder_->next >= first) Store(decoder_->chunk.data(), decoder_->next, got);
        decoder_->next += got;
    }
    const std::int64_t missing = std::max(first, decoder_->next);  // a damaged file ends early, in silence
    if (missing < end) std::fill(data_.get() + missing * channels_, data_.get() + end * channels_, 0);
}
void Samples::DropPart(std::int64_t part) {
    parts_[static_cast<std::size_t>(part)] = false;
    Drop(part * kPart, std::min((part + 1) * kPart, Frames()));
}
void Samples::Drop(std::int64_t firstFrame, std::int64_t endFrame) {
    const auto page = static_cast<std::uintptr_t>(::sysconf(_SC_PAGESIZE));  // 4 kB, on some ARM computers 16 or 64
    std::int16_t* first = data_.get() + firstFrame * channels_;
    std::int16_t* end = data_.get() + endFrame * channels_;
    const auto whole = (reinterpret_cast<std::uintptr_t>(first) + page - 1) / page * page;
    const auto wholeEnd = reinterpret_cast<std::uintptr_t>(end) / page * page;
    if (wholeEnd <= whole) return;
    // Reads as silence from now on.
    ::madvise(reinterpret_cast<void*>(whole), wholeEnd - whole, MADV_DONTNEED);
    std::fill(first, reinterpret_cast<std::int16_t*>(whole), 0);
    std::fill(reinterpret_cast<std::int16_t*>(wholeEnd), end, 0);
}
std::size_t Samples::HeldBytes() const {
    const std::int64_t held = streams_ ? std::min(Frames(), kPartsHeld * kPart) : Ready();
    return static_cast<std::size_t>(held * channels_) * sizeof(std::int16_t);
}

void Samples::Store(const float* interleaved, std::int64_t at, std::int64_t frames) {
    std::int16_t* to = data_.get() + at * channels_;
    for (std::int64_t i = 0; i < frames * channels_; ++i) {
        const float value = interleaved[i] * 32768.0f;
        to[i] = static_cast<std::int16_t>(std::lrintf(value > -32768.0f ? std::min(value, 32767.0f) : -32768.0f));
    }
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

void Samples::ReadStereo(double place, double step, bool loop, float* out, int count) const {
    if (step == 1 && place == std::floor(place)) return ReadStereo(static_cast<std::int64_t>(place), count, loop, out);
    constexpr int kWindow = 1024;
    float window[kWindow * 2];
    const int most = std::max(1, static_cast<int>((kWindow - 5) / std::max(step, 1.0)));
    for (int done = 0; done < count; done += most) {
        const int run = std::min(most, count - done);
        const auto first = static_cast<std::int64_t>(std::floor(place));
        const double offset = place - static_cast<double>(first);
        ReadStereo(first - 1, static_cast<std::int64_t>(offset + step * (run - 1)) + 4, loop, window);
        for (int i = 0; i < run; ++i, out += 2) {
            const double at = offset + i * step;
            const int whole = static_cast<int>(at);
            const auto t = static_cast<float>(at - whole);
            const float* s = window + whole * 2;
            for (int c = 0; c < 2; ++c, ++s) {  // a cubic curve through the four samples around
                const float rise = s[4] - s[2], begin = (s[4] - s[0]) * 0.5f, end = (s[6] - s[2]) * 0.5f;
                out[c] = s[2] + t * (begin + t * (3 * rise - 2 * begin - end + t * (begin + end - 2 * rise)));
            }
        }
        place += step * run;
    }
}

std::vector<float> Samples::Read(std::int64_t first, std::int64_t frames) {
    isRead_ = true;
    first = std::clamp<std::int64_t>(first, 0, Frames());
    DecodeUntil(first + std::clamp<std::int64_t>(frames, 0, Frames() - first));
    frames = std::clamp<std::int64_t>(frames, 0, std::max<std::int64_t>(0, Ready() - first));
    std::vector<float> interleaved(static_cast<std::size_t>(frames * channels_));
    const std::int16_t* in = data_.get() + first * channels_;
    for (std::size_t i = 0; i < interleaved.size(); ++i) interleaved[i] = static_cast<float>(in[i]) / 32768.0f;
    return interleaved;
}

}  // namespace engine
