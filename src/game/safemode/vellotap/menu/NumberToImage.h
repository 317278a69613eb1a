#pragma once
#include "engine/ui/Image.h"

namespace game::vellotap {

// Writes a number in pictures of digits.
class NumberToImage final : public engine::Component {
public:
    engine::Ref<engine::Entity> digitPrefab, parent;
    std::vector<engine::Ref<engine::Sprite>> digitSprites;  // 0 to 9
    float digitScale = 1;                                   // size of the digits against their pictures

    void ShowNumber(const std::string& number);
    DESCRIBED(NumberToImage, digitPrefab, parent, digitSprites, digitScale)

private:
    std::string shown_;
    std::vector<engine::Ref<engine::Image>> digits_;  // used again: the score changes with every note
};

}  // namespace game::vellotap
