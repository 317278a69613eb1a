/*
 * Runs the time of a movie and owns its texture, while a derived class makes the pictures. That
 * class calls Begin with the first one; OnFrame then moves the time on and asks ShowAt for the
 * rest.
 */
#include "engine/video/MoviePlayer.h"

#include "engine/time/Clock.h"
#include "engine/ui/RawImage.h"

namespace engine {

Texture* MoviePlayer::Picture() const { return picture_.Get(); }

void MoviePlayer::Play() {
    if (IsPrepared() && time_ >= length_) time_ = 0;
    wanted_ = true;
}

void MoviePlayer::Close() {
    Release();
    if (picture_) picture_->Destroy();
    picture_ = nullptr;
    time_ = length_ = 0;
    wanted_ = false;
}

void MoviePlayer::Begin(double length, Pixels first) {
    length_ = length;
    picture_ = Texture::Make(std::move(first), "movie");
    if (RawImage* image = target ? target.Get() : Owner().Get<RawImage>()) image->texture = picture_;
    // Keeps a Play that came between Close and Begin.
    wanted_ |= playsWhenReady;
    prepared();
}

void MoviePlayer::Show(Pixels pixels) { picture_->Write(std::move(pixels)); }

void MoviePlayer::Fail(std::string why) {
    // Closed first, so that a handler can open another movie.
    Close();
    failed(std::move(why));
}

void MoviePlayer::OnFrame() {
    if (!IsPlaying()) return;
    time_ += TheClock().unscaledDelta;
    const bool isAtEnd = time_ >= length_;
    if (isAtEnd) {
        time_ = loops ? 0 : length_;
        wanted_ = loops;
    }
    if (!ShowAt(time_)) return Fail("a picture cannot be decoded");
    // After the last picture is shown, and for each round of a loop.
    if (isAtEnd) ended();
}

}  // namespace engine
