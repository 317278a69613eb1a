/*
 * Keeps a source's own volume apart from the part other music leaves it, so that a fade and a
 * change of part don't undo each other.
 */
#include "game/audio/MusicSource.h"

#include "engine/motion/TweenValue.h"
#include "engine/sound/AudioSource.h"

namespace game {

void MusicSource::Use(engine::AudioSource& source) { source_ = source; }

void MusicSource::SetVolume(float volume) {
    volume_ = volume;
    // Volume 0.5 with part 0.4 gives 0.2.
    source_->SetVolume(volume_ * part_);
}

void MusicSource::SetPart(float part) {
    part_ = part;
    SetVolume(volume_);
}

engine::Tween MusicSource::FadeTo(float volume, double seconds) {
    return engine::TweenOf<float>(
        *source_, [this] { return volume_; }, [this](const float& now) { SetVolume(now); }, volume, seconds);
}

}  // namespace game
