#include "engine/sound/Clip.h"

#include <fmt/format.h>

#include "engine/base/types/Kept.h"
#include "engine/files/FileWriter.h"
#include "engine/host/MemoryReport.h"
#include "engine/scene/Assets.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Take.h"
#include "engine/time/Workers.h"

namespace engine {

static PerRun<Kept<Clip>> clips;

// Done once, by whoever comes to it first: a worker, or the frame that cannot wait.
struct Clip::Opening {
    explicit Opening(std::string path) : file(std::move(path)) {}
    const std::shared_ptr<Samples>& Finish() {
        std::call_once(once, [this] {
            constexpr float kSilence[] = {0};
            samples = Samples::Open(file);
            if (!samples) samples = std::make_shared<Samples>(kSilence, 1, kSoundRate);
            isOpen = true;
        });
        return samples;
    }
    const std::string file;
    std::once_flag once;
    std::shared_ptr<Samples> samples;
    std::atomic<bool> isOpen = false;
};

Clip::Clip(std::string n, std::shared_ptr<Samples> samples) : name(std::move(n)), samples_(std::move(samples)) {}
Clip::~Clip() = default;

Clip* Clip::Keep(std::string name, std::shared_ptr<Samples> samples) {
    return samples ? &clips->Add(new Clip(std::move(name), std::move(samples))) : nullptr;
}
Clip* Clip::FromFile(const std::string& path) {
    const std::size_t file = path.rfind('/') + 1;
    return Keep(path.substr(file, path.rfind('.') - file), Samples::Load(path));
}
Clip* Clip::Decode(std::vector<std::uint8_t> file, std::string name) {
    return Of(Samples::Open(std::make_shared<std::string>(file.begin(), file.end()), name), name);
}
Clip* Clip::Of(std::shared_ptr<Samples> opened, std::string name) {
    auto samples = Samples::DecodeLater(std::move(opened), name);
    return Keep(std::move(name), std::move(samples));
}
Clip& Clip::Make(std::span<const float> interleaved, int channels, int rate, std::string name) {
    if (channels < 1 || rate < 1) throw std::invalid_argument("a clip has at least one channel and a rate");
    return *Keep(std::move(name), std::make_shared<Samples>(interleaved, channels, rate));
}
void Clip::Destroy() { clips->Drop(*this); }

const std::shared_ptr<Samples>& Clip::Data() const {
    if (!samples_) samples_ = opening_->Finish();
    return samples_;
}
void Clip::RestSilent() {
    for (const auto& [clip, owned] : clips->All()) {
        if (!clip->opening_ || !clip->opening_->isOpen) continue;
        const std::shared_ptr<Samples>& samples = clip->opening_->samples;
        const long own = clip->samples_ ? 2 : 1;  // whatever plays them has them, too
        if (samples.use_count() == own) Samples::Rest(samples);
    }
}
double Clip::Length() const { return static_cast<double>(Frames()) / Rate(); }
std::int64_t Clip::Frames() const { return Data()->Frames(); }
int Clip::Channels() const { return Data()->Channels(); }
int Clip::Rate() const { return Data()->Rate(); }
std::vector<float> Clip::ReadSamples(std::int64_t firstFrame, std::int64_t frames) const {
    return Data()->Read(firstFrame, frames);
}

Clip* Clip::Load(const std::string& path) {
    for (const char* extension : {".ogg", ".mp3", ".wav", ".flac"}) {
        const std::string file = TheAssets().File(path, extension);
        if (file.empty()) continue;
        if (TheFileWriter().Unwritten(file)) return FromFile(file);
        Clip& clip = clips->Add(new Clip(path.substr(path.rfind('/') + 1), nullptr));
        clip.opening_ = std::make_shared<Opening>(file);
        TheWorkers().Run([wanted = std::weak_ptr(clip.opening_), file] {
            std::weak_ptr<Samples> samples;
            if (const auto opening = wanted.lock()) samples = opening->Finish();
            Samples::DecodeAll(samples, file);
        });
        return &clip;
    }
    return nullptr;
}
const bool Clip::isAsset = LoadsAssets<Clip, &Clip::Load, &Clip::Drop>() && ReportsMemory([] {
                               std::size_t bytes = 0;
                               for (const auto& [clip, owned] : clips->All()) {
                                   if (clip->samples_) bytes += clip->samples_->HeldBytes();
                               }
                               return MemoryHeld{fmt::format("{} clips, {} MB", clips->All().size(), bytes >> 20)};
                           });

}  // namespace engine
