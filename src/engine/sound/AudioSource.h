#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "engine/sound/Clip.h"
#include "engine/sound/Spectrum.h"

namespace engine {

struct Take;

// Plays a clip, and any number of one-shots beside it. `Play` goes on with what was paused and otherwise begins at the
// place last set; another clip, or the end of the clip's life, stops it and rewinds. What ran out is not playing and
// reads as being at its end.
class AudioSource : public Component {
public:
    ~AudioSource() override;

    Ref<Clip> GetClip() const { return clip_; }
    void SetClip(Ref<Clip> clip);
    float Volume() const { return volume_; }
    void SetVolume(float volume);  // above 1 is louder than the clip
    float Pitch() const { return pitch_; }
    void SetPitch(float pitch);  // speed, and with it the pitch unless that is kept
    bool KeepPitch() const { return keepPitch_; }
    void SetKeepPitch(bool keep);
    bool Loop() const { return loop_; }
    void SetLoop(bool loop);
    bool Muted() const { return muted_; }
    void SetMuted(bool muted);
    // How loud the source rings on in the room, in hundredths of a decibel: 0 as loud as itself, -2000 faintly, -10000
    // not at all.
    static constexpr float kNoReverb = -10000;
    float Reverb() const { return reverb_; }
    void SetReverb(float level);
    bool playOnStart = false;

    void Play();
    void PlayAt(double soundTime);  // on the sound clock; Stop cancels it
    void PlayDelayed(double seconds);
    void Pause();
    void Resume();  // only what was paused
    void Stop();    // and rewinds
    void PlayOneShot(Ref<Clip> clip, float volume = 1);

    bool Playing() const;  // one-shots count
    double Time() const;   // seconds of the clip
    void SetTime(double seconds);
    double Length() const { return clip_ ? clip_->Length() : 0; }

    // What one channel just played, after the volume: 64 to 8192 bins, a power of two.
    void ReadSpectrum(std::span<float> bins, int channel = 0,
                      SpectrumWindow window = SpectrumWindow::BlackmanHarris) const;

    // Changes the volume evenly; another fade, or CancelFade, leaves it where it is.
    void Fade(float volume, float seconds, Delegate<void()> done = {});
    void CancelFade() { fade_.reset(); }

    Event<> ended;  // the clip ran out

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    // A song begins with its frame, even if that leaves out its first moment; any other sound is begun whole.
    virtual bool KeepsStep() const { return false; }

    DESCRIBED(AudioSource, (GetClip, Sets(&AudioSource::SetClip), "clip"),
              (Volume, Sets(&AudioSource::SetVolume), "volume"), (Pitch, Sets(&AudioSource::SetPitch), "pitch"),
              (KeepPitch, Sets(&AudioSource::SetKeepPitch), "keepPitch"), (Loop, Sets(&AudioSource::SetLoop), "loop"),
              (Muted, Sets(&AudioSource::SetMuted), "muted"), (Reverb, Sets(&AudioSource::SetReverb), "reverb"),
              playOnStart, Play, Pause, Resume, Stop)

private:
    struct Shot {
        Ref<Clip> clip;
        float volume;
        std::shared_ptr<Take> take;  // none while paused
        double place;                // in frames of the clip, while paused
    };
    struct Fading {
        float from = 0, to = 0;
        double begin = 0, seconds = 0;
        Delegate<void()> done;
    };
    std::shared_ptr<Take> Begin(const Clip& clip, double from, std::int64_t moment, float volume, bool loop) const;
    void BeginHere(std::int64_t moment);
    void Restart();  // goes on from where it is, in another way
    void ApplyVolume();
    float RoomPart() const { return reverb_ > kNoReverb ? std::pow(10.0f, reverb_ / 2000) : 0; }
    void StepFade();
    float Loudness() const { return muted_ ? 0 : volume_; }
    bool CanPlay() const;
    bool Sounding() const;  // the clip, not a one-shot

    Ref<Clip> clip_;
    float volume_ = 1, pitch_ = 1, reverb_ = kNoReverb;
    bool loop_ = false, keepPitch_ = false, muted_ = false, paused_ = false;
    double place_ = 0;            // while it does not sound, in frames of the clip
    std::shared_ptr<Take> take_;  // while it does
    std::vector<Shot> shots_;
    std::optional<Fading> fade_;
};

}  // namespace engine
