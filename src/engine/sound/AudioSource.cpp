#include "engine/sound/AudioSource.h"

#include "engine/scene/Entity.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {
constexpr float kHighestPitch = 16;

void End(Take& take) {
    if (take.end == Take::kNever) take.end = TheSound().Frame();
}
}  // namespace

AudioSource::~AudioSource() = default;

// ---------------------------------------------------------------- what plays, and how
std::shared_ptr<Take> AudioSource::Begin(const Clip& clip, double from, std::int64_t moment, float volume,
                                         bool loop) const {
    auto take = std::make_shared<Take>();
    take->samples = clip.Data();
    clip.Data()->DecodeUntil(Samples::kBeginning);
    Samples::Wake(clip.Data(), clip.name);
    take->start = moment;
    take->from = from;
    take->speed = pitch_;
    take->step = static_cast<double>(pitch_) * clip.Rate() / kSoundRate;
    take->loop = loop;
    take->keepPitch = keepPitch_;
    take->fadeIn = from > 0;
    take->volume = volume;
    take->room = RoomPart();
    TheSound().Begin(take);
    return take;
}
void AudioSource::BeginHere(std::int64_t moment) {
    if (KeepsStep()) TheClock().ResetSmoothing();  // what counts along begins in step with it
    if (place_ >= static_cast<double>(clip_->Frames())) place_ = 0;
    take_ = Begin(*clip_, place_, moment, Loudness(), loop_);
    paused_ = false;
}
void AudioSource::Restart() {
    if (!Sounding()) return;
    const std::int64_t moment = std::max(TheSound().Frame(), take_->start);
    place_ = take_->PlaceAt(moment);
    take_->end = moment;
    take_ = Begin(*clip_, place_, moment, Loudness(), loop_);
}
bool AudioSource::CanPlay() const { return clip_ && Enabled() && Owner().Active(); }
bool AudioSource::Sounding() const { return take_ && clip_ && !take_->RanOut(TheSound().Frame()); }

void AudioSource::SetClip(Ref<Clip> clip) {
    if (clip == clip_) return;
    Stop();
    clip_ = clip;
}
void AudioSource::SetVolume(float volume) {
    volume_ = std::max(0.0f, volume);
    ApplyVolume();
}
void AudioSource::SetMuted(bool muted) {
    muted_ = muted;
    ApplyVolume();
}
void AudioSource::ApplyVolume() {
    if (take_) take_->volume = Loudness();
    for (const Shot& shot : shots_) {
        if (shot.take) shot.take->volume = Loudness() * shot.volume;
    }
}
void AudioSource::SetReverb(float level) {
    reverb_ = std::clamp(level, kNoReverb, 0.0f);
    if (take_) take_->room = RoomPart();
    for (const Shot& shot : shots_) {
        if (shot.take) shot.take->room = RoomPart();
    }
}
void AudioSource::SetPitch(float pitch) {
    pitch = std::clamp(pitch, 0.0f, kHighestPitch);
    if (std::exchange(pitch_, pitch) != pitch) Restart();
}
void AudioSource::SetKeepPitch(bool keep) {
    if (std::exchange(keepPitch_, keep) != keep) Restart();
}
void AudioSource::SetLoop(bool loop) {
    if (std::exchange(loop_, loop) != loop) Restart();
}

// ---------------------------------------------------------------- playing
void AudioSource::Play() {
    if (!CanPlay()) return;
    if (take_) {  // sounds or has just run out: once more from the beginning
        End(*take_);
        place_ = 0;
    }
    BeginHere(KeepsStep() ? TheSound().Frame() : TheSound().Soonest());
}
void AudioSource::PlayAt(double soundTime) {
    if (!CanPlay()) return;
    if (take_) End(*take_);
    BeginHere(std::max<std::int64_t>(TheSound().Frame(), std::llround(soundTime * kSoundRate)));
}
void AudioSource::PlayDelayed(double seconds) { PlayAt(TheSound().Now() + seconds); }

void AudioSource::PlayOneShot(Ref<Clip> clip, float volume) {
    if (!clip || !Enabled() || !Owner().Active()) return;
    shots_.push_back({clip, volume, Begin(*clip, 0, TheSound().Soonest(), Loudness() * volume, false), 0});
}

void AudioSource::Pause() {
    const std::int64_t now = TheSound().Frame();
    if (Sounding()) {
        place_ = take_->PlaceAt(now);
        paused_ = true;
        End(*take_);
        take_.reset();
    }
    for (Shot& shot : shots_) {
        if (!shot.take) continue;
        shot.place = shot.take->PlaceAt(now);
        End(*shot.take);
        shot.take.reset();
    }
}
void AudioSource::Resume() {
    if (paused_ && CanPlay()) BeginHere(TheSound().Frame());
    for (Shot& shot : shots_) {
        if (shot.take || !shot.clip) continue;
        shot.take = Begin(*shot.clip, shot.place, TheSound().Frame(), Loudness() * shot.volume, false);
    }
}
void AudioSource::Stop() {
    if (take_) End(*take_);
    for (const Shot& shot : shots_) {
        if (shot.take) End(*shot.take);
    }
    take_.reset();
    shots_.clear();
    place_ = 0;
    paused_ = false;
}

bool AudioSource::Playing() const {
    const std::int64_t now = TheSound().Frame();
    return Sounding() || std::any_of(shots_.begin(), shots_.end(), [&](const Shot& shot) {
               return shot.take && shot.clip && !shot.take->RanOut(now);
           });
}
double AudioSource::Time() const {
    if (!clip_) return 0;
    return (take_ ? take_->PlaceAt(TheSound().Frame()) : place_) / clip_->Rate();
}
void AudioSource::SetTime(double seconds) {
    if (!clip_) return;
    const double place = std::clamp(seconds * clip_->Rate(), 0.0, static_cast<double>(clip_->Frames()));
    const bool sounding = Sounding();
    if (take_) End(*take_);
    take_.reset();
    place_ = place;
    if (!sounding) return;
    if (KeepsStep()) TheClock().ResetSmoothing();
    take_ = Begin(*clip_, place_, TheSound().Frame(), Loudness(), loop_);
}

void AudioSource::ReadSpectrum(std::span<float> bins, int channel, SpectrumWindow window) const {
    if (bins.size() < 64 || bins.size() > 8192 || !std::has_single_bit(bins.size())) {
        throw std::invalid_argument("a spectrum has 64 to 8192 bins, a power of two");
    }
    std::vector<float> heard(bins.size() * 2), stereo(heard.size() * 2);
    const auto add = [&](const std::shared_ptr<Take>& take, const Ref<Clip>& clip) {
        if (!take || !clip) return;
        take->ReadUntil(TheSound().Frame(), stereo);
        const float volume = take->volume;
        for (std::size_t i = 0; i < heard.size(); ++i) {
            heard[i] += stereo[i * 2 + static_cast<std::size_t>(channel & 1)] * volume;
        }
    };
    add(take_, clip_);
    for (const Shot& shot : shots_) add(shot.take, shot.clip);
    engine::ReadSpectrum(heard, window, bins);
}

void AudioSource::Fade(float volume, float seconds, Delegate<void()> done) {
    fade_ = Fading{volume_, volume, TheSound().Now(), seconds, std::move(done)};
}
void AudioSource::StepFade() {
    const double passed = TheSound().Now() - fade_->begin;
    if (passed < fade_->seconds) {
        return SetVolume(std::lerp(fade_->from, fade_->to, static_cast<float>(passed / fade_->seconds)));
    }
    const Fading over = *std::exchange(fade_, std::nullopt);
    SetVolume(over.to);
    if (over.done) over.done();
}

// ---------------------------------------------------------------- hooks
void AudioSource::OnEnabled() {
    if (playOnStart && !Playing()) Play();
}
void AudioSource::OnFrame() {
    std::erase_if(shots_,
                  [now = TheSound().Frame()](const Shot& s) { return !s.clip || (s.take && s.take->RanOut(now)); });
    if (fade_) StepFade();
    if (!take_) return;
    if (!clip_) return Stop();
    if (Sounding()) {
        return Samples::KeepNear(clip_->Data(), static_cast<std::int64_t>(take_->PlaceAt(TheSound().Frame())));
    }
    take_.reset();
    place_ = static_cast<double>(clip_->Frames());
    ended();
}
void AudioSource::OnDisabled() { Stop(); }

}  // namespace engine
