#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game {

// One sentence around a picture: what stands before it, and what after.
class SplitTextPic : public engine::Component {
public:
    engine::Ref<engine::Label> text1, text2;
    std::string keySplit;  // stands in the sentence for the picture, as does "-"
    void UpdateText();
    DESCRIBED(SplitTextPic, text1, text2, keySplit, UpdateText)

private:
    void OnEnabled() override { UpdateText(); }
};

}  // namespace game
