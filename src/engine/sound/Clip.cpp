#include "engine/sound/Clip.h"

#include <fmt/format.h>

#include "engine/base/types/Kept.h"
#include "engine/host/MemoryReport.h"
#include "engine/scene/Assets.h"
#include "engine/sound/Samples.h"

namespace engine {

static PerRun<Kept<Clip>> clips;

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
    auto samples = Samples::Decode(std::move(file), name);
    return Keep(std::move(name), std::move(samples));
}
Clip& Clip::Make(std::span<const float> interleaved, int channels, int rate, std::string name) {
    if (channels < 1 || rate < 1) throw std::invalid_argument("a clip has at least one channel and a rate");
    return *Keep(std::move(name), std::make_shared<Samples>(interleaved, channels, rate));
}
void Clip::Destroy() { clips->Drop(*this); }

double Clip::Length() const { return static_cast<double>(Frames()) / Rate(); }
std::int64_t Clip::Frames() const { return samples_->Frames(); }
int Clip::Channels() const { return samples_->Channels(); }
int Clip::Rate() const { return samples_->Rate(); }
std::vector<float> Clip::ReadSamples(std::int64_t firstFrame, std::int64_t frames) const {
    return samples_->Read(firstFrame, frames);
}

Clip* Clip::Load(const std::string& path) {
    for (const char* extension : {".ogg", ".mp3", ".wav", ".flac"}) {
        const std::string file = TheAssets().File(path, extension);
        if (!file.empty()) return FromFile(file);
    }
    return nullptr;
}
const bool Clip::isAsset =
    LoadsAssets<Clip, &Clip::Load, &Clip::Drop>() && ReportsMemory([] {
        std::size_t bytes = 0;
        for (const auto& [clip, owned] : clips->All()) {
            bytes += static_cast<std::size_t>(clip->Frames() * clip->Channels()) * sizeof(std::int16_t);
        }
        return fmt::format("{} clips, {} MB", clips->All().size(), bytes >> 20);
    });

}  // namespace engine
