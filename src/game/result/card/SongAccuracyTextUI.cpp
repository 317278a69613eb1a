/*
 * Writes scaled counts into the labels and switches their containers on or off, skipping those
 * that are not set, so a card may show fewer than four.
 */
#include "game/result/card/SongAccuracyTextUI.h"

#include "engine/ui/Label.h"

namespace game {

using namespace engine;

void SongAccuracyTextUI::ShowPartOf(const Ref<Label>& text, int value, float part) {
    // Rounds down, so half of 7 shows as 3, and the full count appears only at a part of 1.
    if (text) text->SetNumber(static_cast<int>(static_cast<double>(value) * part));
}

void SongAccuracyTextUI::ShowPart(const Data& data, float part) const {
    ShowPartOf(_perfectPoint, data.perfect, part);
    ShowPartOf(_greatPoint, data.great, part);
    ShowPartOf(_goodPoint, data.good, part);
    ShowPartOf(_badPoint, data.bad, part);
}

void SongAccuracyTextUI::SetActivePointType(PointType type, bool isActive) const {
    const Ref<Entity> containers[] = {_perfectPointContainer, _greatPointContainer, _goodPointContainer,
                                      _badPointContainer};
    // The type is the index, so the array must keep the order of PointType.
    if (const Ref<Entity>& container = containers[static_cast<int>(type)]) container->SetActive(isActive);
}

}  // namespace game
