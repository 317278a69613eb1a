/*
 * Draws frames of a Lottie animation as pixels for MoviePlayer, which keeps the time. Open checks
 * the data and hands over the length and first picture; after that ShowAt draws whenever the frame
 * number changes.
 */
#include "engine/video/LottiePlayer.h"

#include <rlottie.h>

#include <nlohmann/json.hpp>

#include "engine/draw/Pixels.h"

namespace engine {

bool LottiePlayer::Open(std::string json) {
    Close();
    if (nlohmann::json::accept(json)) animation_ = rlottie::Animation::loadFromData(std::move(json), "", "", false);
    std::size_t width = 0, height = 0;
    if (animation_) animation_->size(width, height);
    // Without an animation the width is still 0, so `duration` is not reached. The negated
    // comparison refuses NaN too.
    if (width == 0 || height == 0 || !(animation_->duration() > 0)) {
        Fail("this is no Lottie animation");
        return false;
    }
    frame_ = 0;
    Begin(animation_->duration(), Render());
    return true;
}

bool LottiePlayer::ShowAt(double seconds) {
    const std::size_t frame = animation_->frameAtPos(seconds / Length());
    // At 60 pictures a second, an animation of 30 frames a second is drawn only every other time.
    if (std::exchange(frame_, frame) != frame) Show(Render());
    return true;
}

Pixels LottiePlayer::Render() const {
    std::size_t width = 0, height = 0;
    animation_->size(width, height);
    // A size of 2048 by 1024 with `longestSide` 512 gives 512 by 256. A very thin one keeps at
    // least one pixel.
    const double scale = longestSide / static_cast<double>(std::max(width, height));
    const auto side = [&](std::size_t length) {
        return std::max(1, static_cast<int>(static_cast<double>(length) * scale));
    };
    Pixels pixels(side(width), side(height));
    const auto columns = static_cast<std::size_t>(pixels.width);
    animation_->renderSync(frame_, rlottie::Surface(reinterpret_cast<std::uint32_t*>(pixels.rgba.data()), columns,
                                                    static_cast<std::size_t>(pixels.height), columns * 4));
    for (std::size_t i = 0; i < pixels.rgba.size(); i += 4) {  // from premultiplied BGRA
        std::uint8_t* pixel = &pixels.rgba[i];
        std::swap(pixel[0], pixel[2]);
        // Alpha 0 would divide by zero, and 255 changes nothing. Otherwise colour 64 at alpha 128
        // becomes 127.
        if (pixel[3] == 0 || pixel[3] == 255) continue;
        for (int c = 0; c < 3; ++c) pixel[c] = static_cast<std::uint8_t>(std::min(255, pixel[c] * 255 / pixel[3]));
    }
    return pixels;
}

}  // namespace engine
