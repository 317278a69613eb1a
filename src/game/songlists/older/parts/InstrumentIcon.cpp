#include "game/songlists/older/parts/InstrumentIcon.h"

#include "engine/ui/Image.h"

namespace game {

using namespace engine;

void InstrumentIcon::Show(int category, bool isPremium, bool isLocked) {
    const auto instrument = static_cast<std::size_t>(category - 1);
    Owner().SetActive(instrument < instruments.size());
    if (instrument >= instruments.size()) return;
    Image& image = *Owner().Get<Image>();
    image.sprite = instruments[instrument];
    image.color = isPremium ? premiumColor : normalColor;
    image.color.a = isLocked ? 0.8f : 1;
}

}  // namespace game
