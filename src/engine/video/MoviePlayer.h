#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"

namespace engine {

class RawImage;
class Texture;
struct Pixels;

// What videos and vector animations share: a clock, a texture and the image that shows it.
class MoviePlayer : public Component {
public:
    Ref<RawImage> target;  // none: the RawImage beside it, if there is one
    bool loops = true;
    bool playsWhenReady = true;
    Event<> prepared;           // the first picture is there
    Event<std::string> failed;  // why; in place of `prepared`, or later
    Event<> ended;              // at each end, also of a loop

    void Play();  // now, or as soon as it is prepared
    void Pause() { wanted_ = false; }
    void Close();  // lets go of the file and the texture; an opening under way is dropped
    bool IsPrepared() const { return static_cast<bool>(picture_); }
    bool IsPlaying() const { return wanted_ && IsPrepared(); }
    double Time() const { return time_; }
    double Length() const { return length_; }
    Texture* Picture() const;

protected:
    virtual bool ShowAt(double seconds) = 0;  // false: damaged
    virtual void Release() = 0;
    void Begin(double length, Pixels first);
    void Show(Pixels pixels);
    void Fail(std::string why);
    void OnFrame() override;
    void OnDestroyed() override { Close(); }
    DESCRIBED(MoviePlayer, target, loops, playsWhenReady, prepared, failed, ended, Play, Pause, Close)

    double time_ = 0;

private:
    Ref<Texture> picture_;
    double length_ = 0;
    bool wanted_ = false;
};

}  // namespace engine
