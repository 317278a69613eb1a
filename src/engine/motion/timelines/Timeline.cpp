/*
 * Moves the clips, activations, sounds and calls of an asset along by one value, time_. Play and
 * SetTime bind the asset to the objects below the owner when it is first needed. Step then cuts
 * the frame's time at the end of the timeline, and Pass handles one piece: looks first, then the
 * sounds that begin in it, then the calls. Calls can reach back into the timeline, so Stop,
 * SetTime, SetAsset and disabling count changes_ up, by which Pass notices that its piece is out
 * of date.
 */
#include "engine/motion/timelines/Timeline.h"

#include "engine/base/Log.h"
#include "engine/motion/Movers.h"
#include "engine/motion/animators/BoundClip.h"
#include "engine/scene/reading/Calls.h"
#include "engine/sound/AudioSource.h"

namespace engine {

Timeline::~Timeline() = default;

void Timeline::OnEnabled() {
    Movers<Timeline>::All().Add(*this);
    if (playsAtOnce) Play();
}
void Timeline::OnDisabled() {
    Movers<Timeline>::All().Remove(*this);
    playing_ = false;
    ++changes_;
}

void Timeline::SetAsset(Ref<TimelineAsset> asset) {
    if (playing_) Stop();
    // The parts point into the clips of the old asset, so they have to go before asset_ changes.
    Release();
    asset_ = asset;
    length_ = asset ? asset->Length() : 0;
    time_ = 0;
    isNew_ = true;
    ++changes_;
}

// ---------------------------------------------------------------- what it moves
static std::string CallBelow(const std::string& object, const std::string& call) {
    if (object.empty()) return call;
    // The search ends at the arguments, so a colon in them does not count. Below "Door", "Open()"
    // becomes "Door:Open()" and "Handle:Turn()" becomes "Door/Handle:Turn()".
    const auto colon = PathEnd(std::string_view(call).substr(0, call.find('(')));
    return colon == call.npos ? object + ":" + call : object + "/" + call;
}
void Timeline::Bind() {
    if (bound_ || !asset_) return;
    Release();  // a copy has the sounds of its original
    bound_ = true;
    calls_ = {};
    calls_.marks = asset_->calls;
    for (const TimelineClip& c : asset_->clips) {
        Entity* object = Owner().Find(c.object);
        if (!object) {
            LogError("the timeline of " + Owner().name + " finds no " + c.object);
            continue;
        }
        parts_.push_back({&c, std::make_unique<BoundClip>(c.clip, *object)});
        parts_.back().bound->loops = false;
        for (int round = 0; round < c.rounds; ++round) {
            for (const ClipMark& mark : c.clip.marks) {
                // A mark's own time is a part of its clip: in the second round of a 3 s clip at 2,
                // a mark at 0.5 comes at 2 + 1.5 * 3 = 6.5 s.
                const float at = c.at + (static_cast<float>(round) + mark.at) * c.clip.seconds;
                calls_.marks.push_back({at, CallBelow(c.object, mark.call)});
            }
        }
    }
    boundCalls_ = std::make_shared<BoundClip>(calls_, Owner());
    if (!asset_->sounds.empty()) sounds_ = Create("Sounds", &Owner());
    // Pass and SetTime use one index for both sounds and sources, so the two lists must keep the
    // same order and length.
    for (const TimelineSound& s : asset_->sounds) {
        auto& source = sounds_->Add<AudioSource>();
        source.SetClip(s.clip);
        source.SetVolume(s.volume);
        sources_.push_back(source);
    }
}
void Timeline::Release() {
    if (sounds_) Destroy(*sounds_);
    sources_.clear();
    parts_.clear();
    boundCalls_.reset();
    bound_ = false;
}

void Timeline::Show() const {
    if (!asset_) return;
    for (const TimelineActivation& a : asset_->activations) {
        if (Entity* object = Owner().Find(a.object)) object->SetActive(time_ >= a.from && (a.to <= 0 || time_ < a.to));
    }
    for (const Part& part : parts_) {
        const TimelineClip& c = *part.clip;
        if (time_ < c.at) continue;
        // A 2 s clip at 1 with 3 rounds has done 1.5 of them at time 4 and shows 0.5; from 7 on it
        // stays at its end. The lower limit avoids a division by zero.
        const double rounds = (time_ - c.at) / std::max(c.clip.seconds, 1e-4f);
        const bool isOver = rounds >= c.rounds;
        part.bound->Show(isOver ? 1 : rounds - std::floor(rounds));
    }
}

// ---------------------------------------------------------------- its time
void Timeline::Play() {
    if (playing_ || !asset_ || !Active()) return;
    Bind();
    if (time_ >= length_) {
        time_ = 0;
        isNew_ = true;
    }
    playing_ = true;
    for (const Ref<AudioSource>& source : sources_) {
        if (source) source->Resume();
    }
    Show();
    played();
}
void Timeline::Pause() {
    playing_ = false;
    for (const Ref<AudioSource>& source : sources_) {
        if (source) source->Pause();
    }
}
void Timeline::Stop() {
    const bool wasPlaying = playing_ || time_ > 0;
    // Set before End, which silences the sounds while time_ is below length_; at the natural end
    // the two are equal.
    time_ = 0;
    isNew_ = true;
    ++changes_;
    if (wasPlaying) End();
}
void Timeline::End() {
    playing_ = false;
    for (const Ref<AudioSource>& source : sources_) {
        if (source && time_ < length_) source->Stop();  // what begins before the end may ring out
    }
    stopped();
}
void Timeline::SetTime(float seconds) {
    time_ = std::clamp(seconds, 0.0f, length_);
    isNew_ = true;
    ++changes_;
    if (!Active()) return;
    Bind();
    Show();
    for (std::size_t i = 0; i < sources_.size() && asset_; ++i) {
        if (!sources_[i]) continue;
        AudioSource& source = *sources_[i];
        const double within = time_ - asset_->sounds[i].at;
        source.Stop();
        // After a jump to 5, a sound at 2 goes on from its third second. One that begins exactly
        // at 5 is left to Pass, which plays it because isNew_ is set.
        if (within <= 0 || within >= source.Length()) continue;
        source.SetTime(within);
        source.Play();
        if (!playing_) source.Pause();
    }
}

void Timeline::Step(const Clock& clock) {
    if (!playing_ || !asset_) return;
    float left = clock.delta * speed;
    while (time_ + left >= length_) {
        left -= length_ - time_;
        if (!Pass(length_)) return;
        // Without the test of the length, a looping timeline of length 0 would stay in this loop.
        if (!loops || length_ <= 0) return End();
        time_ = 0;
        isNew_ = true;
    }
    Pass(time_ + left);
}
bool Timeline::Pass(float to) {
    const float from = std::exchange(time_, to);
    const bool isNew = std::exchange(isNew_, false);
    const std::uint32_t changes = changes_;
    Show();
    for (std::size_t i = 0; i < sources_.size(); ++i) {
        const float at = asset_->sounds[i].at;
        // What lies at `from` was played by the piece that ended there, unless time_ was newly set
        // and no piece has reached it yet.
        if (sources_[i] && at <= to && (at > from || (isNew && at == from))) {
            sources_[i]->SetTime(0);
            sources_[i]->Play();
        }
    }
    const std::shared_ptr<BoundClip> calls = boundCalls_;  // may be dropped by what it calls
    // playing_ alone is not enough: a call may Stop and Play again, which leaves it true but the
    // time another.
    const auto goesOn = [&] { return !Ended() && playing_ && changes == changes_; };
    calls->Pass(from, to, isNew, goesOn);
    return goesOn();
}

}  // namespace engine
