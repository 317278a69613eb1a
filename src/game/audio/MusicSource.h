#pragma once
#include "engine/base/types/Ref.h"

namespace engine {
class AudioSource;
class Tween;
}  // namespace engine

namespace game {

// The source of the menus' music, or of a song that is tried out. It sounds as loud as its own volume, times the part
// that other music leaves it.
class MusicSource {
public:
    void Use(engine::AudioSource& source);
    engine::AudioSource& operator*() const { return *source_; }
    engine::AudioSource* operator->() const { return source_.Get(); }

    float Volume() const { return volume_; }
    void SetVolume(float volume);
    engine::Tween FadeTo(float volume, double seconds);
    void SetPart(float part);

private:
    engine::Ref<engine::AudioSource> source_;
    float volume_ = 1, part_ = 1;
};

}  // namespace game
