/*
 * Plays one clip, then hands itself back through the callback given to Play. A routine timed by
 * the clip's length leads to Done, or Stop does so earlier; a looping sound has no such routine
 * and goes on until Stop.
 */
#include "game/safemode/vellotap/audio/PooledAudioSource.h"

#include "engine/scene/Entity.h"

namespace game::vellotap {

void PooledAudioSource::OnCreated() { _source = Owner().GetOrAdd<engine::AudioSource>(); }

void PooledAudioSource::Play(engine::Clip& clip, float volume, float pitch, bool loop, OnDone onDone) {
    _onDone = std::move(onDone);
    const std::string& name = clip.name;  // a path, when it comes from the resources
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name stays.
    CurrentClipName = name.substr(name.rfind('/') + 1);
    _source->SetClip(&clip);
    _source->SetTime(0);
    _source->SetVolume(volume);
    _source->SetPitch(pitch);
    _source->SetLoop(loop);
    _source->Play();
    if (loop) return;
    // A clip of 3 seconds at pitch 1.5 ends after 2.
    end_ = Start([this, seconds = clip.Length() / pitch]() -> engine::Routine {
        co_await engine::Seconds(seconds);
        Done();
    });
}

void PooledAudioSource::Stop() {
    if (end_.run) end_.End();
    _source->Stop();
    Done();
}

void PooledAudioSource::Done() {
    end_ = {};
    // Emptied before the call, so a second Stop does not put the source into the pool twice.
    if (const OnDone done = std::exchange(_onDone, {})) done(*this);
    Owner().SetActive(false);
}

}  // namespace game::vellotap
