#include "game/session/losing/screen/BubbleChatUI.h"

#include "engine/ui/RectBox.h"

namespace game {
namespace {

// How far one side of the bubble reaches beyond its room, as a part of that side.
float Overflow(float beyond, float side) { return side == 0 ? 0 : std::max(0.0f, beyond) / std::abs(side); }

}  // namespace

void BubbleChatUI::CacheValues() {
    if (bubbleChatRect) originalXSize_ = bubbleChatRect->Width();
}

void BubbleChatUI::ResetSize() const {
    if (bubbleChatRect) bubbleChatRect->SetWidth(originalXSize_);
}

void BubbleChatUI::FitWithParentWidth() const {
    if (!parentRect || !bubbleChatRect) return;
    ResetSize();
    const engine::Rect room = parentRect->WorldArea(), bubble = bubbleChatRect->WorldArea();
    const float pivot = bubbleChatRect->Owner().Position().x;
    const float overflow = std::max(Overflow(room.x - bubble.x, pivot - bubble.x),
                                    Overflow(bubble.Right() - room.Right(), bubble.Right() - pivot));
    bubbleChatRect->SetWidth((1 - overflow) * originalXSize_);
}

}  // namespace game
