#include "game/safemode/vellotap/menu/NumberToImage.h"

#include "engine/scene/World.h"

namespace game::vellotap {

void NumberToImage::ShowNumber(const std::string& number) {
    if (std::exchange(shown_, number) == number) return;
    while (digits_.size() < number.size())
        digits_.emplace_back(engine::Copy(*digitPrefab, parent.Get()).Get<engine::Image>());
    for (std::size_t i = 0; i < digits_.size(); ++i) {
        engine::Image& digit = *digits_[i];
        digit.Owner().SetActive(i < number.size());
        if (i >= number.size()) continue;
        digit.sprite = digitSprites.at(static_cast<std::size_t>(number[i] - '0'));
        digit.Box().SetSize(digit.NativeSize() * digitScale);
    }
}

}  // namespace game::vellotap
