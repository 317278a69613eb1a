#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Asset.h"

namespace game::tabbyfray {

// A page: a text, one picture, or a strip of two to four that come one after the other.
struct IllustrationStep {
    std::vector<engine::Ref<engine::Sprite>> illustrations;
    std::int32_t textId = 0;
    DESCRIBED(IllustrationStep, illustrations, textId)
};

// A part of the story, told in pages.
class ChapterIntroSequence final : public engine::Asset {
public:
    std::int32_t chapter = 0, level = 0;
    std::vector<IllustrationStep> pages;
    DESCRIBED(ChapterIntroSequence, chapter, level, pages)
};

}  // namespace game::tabbyfray
