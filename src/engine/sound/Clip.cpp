#include "engine/sound/Clip.h"

#include "engine/base/Log.h"
#include "engine/sound/Samples.h"

namespace engine {
namespace {
std::unique_ptr<Clip> Finish(std::string name, std::shared_ptr<Samples> samples, const std::string& error) {
    if (samples) {
        if (samples->Damaged()) LogWarning("the sound " + name + " is damaged and ends early");
        return std::make_unique<Clip>(std::move(name), std::move(samples));
    }
    LogError("cannot decode the sound " + name + ": " + error);
    return nullptr;
}
}  // namespace

Clip::Clip(std::string n, std::shared_ptr<Samples> samples) : name(std::move(n)), samples_(std::move(samples)) {}
Clip::~Clip() = default;

std::unique_ptr<Clip> Clip::FromFile(const std::string& path) {
    std::string error;
    auto samples = Samples::FromFile(path, error);
    return Finish(path.substr(path.rfind('/') + 1), std::move(samples), error);
}
std::unique_ptr<Clip> Clip::FromBytes(std::vector<std::uint8_t> bytes, std::string name) {
    std::string error;
    auto samples = Samples::FromBytes(std::move(bytes), error);
    return Finish(std::move(name), std::move(samples), error);
}
std::unique_ptr<Clip> Clip::FromSamples(std::span<const float> interleaved, int channels, int rate, std::string name) {
    if (channels <= 0 || rate <= 0 || interleaved.size() < static_cast<std::size_t>(channels)) {
        return Finish(std::move(name), nullptr, "no samples");
    }
    return Finish(std::move(name), Samples::FromFloats(interleaved, channels, rate), "");
}

double Clip::Length() const { return static_cast<double>(Frames()) / Rate(); }
std::int64_t Clip::Frames() const { return samples_->Frames(); }
int Clip::Channels() const { return samples_->Channels(); }
int Clip::Rate() const { return samples_->Rate(); }
std::vector<float> Clip::ReadSamples() const {
    std::vector<float> all;
    samples_->ReadAll(all);
    return all;
}

}  // namespace engine
