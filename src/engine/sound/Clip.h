#pragma once
#include "engine/base/types/Ref.h"

namespace engine {

class Samples;

// A sound that can be played: OGG, MP3, WAV or FLAC. It lives until it is destroyed by hand or the run ends; sources
// that still have it then fall silent.
//
// One of the resources costs the frame that loads it next to nothing: a worker opens it, and only who asks for it
// before that has to wait.
class Clip final : public Object {
public:
    static Clip* FromFile(const std::string& path);                                  // null: see the log
    static Clip* Decode(std::vector<std::uint8_t> file, std::string name = "clip");  // the same
    static Clip* Of(std::shared_ptr<Samples> opened, std::string name);  // a worker decodes the rest; null stays null
    static Clip& Make(std::span<const float> interleaved, int channels, int rate, std::string name = "clip");
    void Destroy();
    ~Clip() override;

    std::string name;
    double Length() const;        // seconds
    std::int64_t Frames() const;  // samples of one channel
    int Channels() const;
    int Rate() const;  // frames a second
    // Channels interleaved, -1 to 1. Decodes up to there what is not decoded yet, so of a long clip it may take a
    // while.
    std::vector<float> ReadSamples() const { return ReadSamples(0, Frames()); }
    std::vector<float> ReadSamples(std::int64_t firstFrame, std::int64_t frames) const;  // as many as there are
    const std::shared_ptr<Samples>& Data() const;
    static void RestSilent();  // of all resources that do not sound now, only the beginning stays decoded

private:
    static const bool isAsset;
    static Clip* Load(const std::string& path);
    static void Drop(Clip& clip) { clip.Destroy(); }
    Clip(std::string n, std::shared_ptr<Samples> samples);
    static Clip* Keep(std::string name, std::shared_ptr<Samples> samples);
    struct Opening;
    std::shared_ptr<Opening> opening_;          // of one of the resources; a worker reads on while it is there
    mutable std::shared_ptr<Samples> samples_;  // null while only `opening_` has them
};

}  // namespace engine
