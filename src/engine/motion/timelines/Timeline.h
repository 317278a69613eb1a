#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/timelines/TimelineAsset.h"
#include "engine/scene/Component.h"

namespace engine {

class AudioSource;
class BoundClip;
class Clock;

// Plays a TimelineAsset on its object and those below, on the game's scaled time.
class Timeline final : public Component {
public:
    ~Timeline() override;
    Ref<TimelineAsset> Asset() const { return asset_; }
    void SetAsset(Ref<TimelineAsset> asset);  // stops at the start of another one
    bool playsAtOnce = true;                  // whenever its object becomes active
    bool loops = false;
    float speed = 1;

    void Play();  // from where it is; anew once it has ended
    void Pause();
    void Stop();  // and back to the start
    bool Playing() const { return playing_; }
    float Time() const { return time_; }
    void SetTime(float seconds);  // all looks as it does then; calls in between are not made
    float Length() const { return length_; }

    Event<> played;   // on each Play that sets it going
    Event<> stopped;  // by Stop, or at its end

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Timeline, (Asset, Sets(&Timeline::SetAsset), "asset"), playsAtOnce, loops, speed, played, stopped, Play,
              Pause, Stop, SetTime, (sounds_, Mark::LeftOut))

private:
    template <class T>
    friend class Movers;
    struct Part {
        const TimelineClip* clip;
        std::unique_ptr<BoundClip> bound;
    };
    void Step(const Clock& clock);
    void Bind();
    void Release();
    void Show() const;
    bool Pass(float to);  // false when a call has changed what plays
    void End();

    Ref<TimelineAsset> asset_;
    float length_ = 0, time_ = 0;
    bool playing_ = false, isNew_ = true, bound_ = false;
    std::uint32_t changes_ = 0;
    std::vector<Part> parts_;
    AnimationClip calls_;  // all calls of the asset as marks, with times in seconds
    std::shared_ptr<BoundClip> boundCalls_;
    Ref<Entity> sounds_;
    std::vector<Ref<AudioSource>> sources_;  // one for each sound
};

}  // namespace engine
