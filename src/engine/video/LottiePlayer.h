#pragma once
#include "engine/video/MoviePlayer.h"

namespace rlottie {
class Animation;
}

namespace engine {

// Plays a Lottie animation into a texture, by rlottie.
//
//     "RawImage": {}, "LottiePlayer": { "longestSide": 512 }        player.Open(json);
class LottiePlayer final : public MoviePlayer {
public:
    int longestSide = 512;  // of the texture, in pixels

    bool Open(std::string json);  // raises `prepared` or `failed` at once
    DESCRIBED(LottiePlayer, longestSide)

private:
    bool ShowAt(double seconds) override;
    void Release() override { animation_.reset(); }
    Pixels Render() const;
    std::shared_ptr<rlottie::Animation> animation_;
    std::size_t frame_ = 0;
};

}  // namespace engine
