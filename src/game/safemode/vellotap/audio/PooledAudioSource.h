#pragma once
#include "engine/sound/AudioSource.h"

namespace game::vellotap {

// A source that goes back to its pool when its sound has ended or is stopped.
class PooledAudioSource final : public engine::Component {
public:
    using OnDone = engine::Delegate<void(PooledAudioSource&)>;
    std::string CurrentClipName;

    void Play(engine::Clip& clip, float volume, float pitch, bool loop, OnDone onDone);
    void Stop();
    bool IsPlaying() const { return _source && _source->Playing(); }
    DESCRIBED(PooledAudioSource)

private:
    void OnCreated() override;
    void Done();
    engine::Ref<engine::AudioSource> _source;
    OnDone _onDone;
    engine::Started end_;
};

}  // namespace game::vellotap
