#include "game/home/promotion/ItemCrossPromotionSongList.h"

#include "engine/base/math/Random.h"
#include "game/liveops/notices/CrossPromotionsManager.h"

namespace game {

void ItemCrossPromotionSongList::OnCreated() {
    ItemCrossPromotion::OnCreated();
    messages_.Add(MessageBusType::LanguageChanged, {this, &ItemCrossPromotionSongList::ShowTitle});
}

void ItemCrossPromotionSongList::OnEnabled() {
    if (fillsItself && !RanCross()) Owner().SetActive(false);
}

bool ItemCrossPromotionSongList::RanCross() { return DrawFrom(CrossPromotionsManager::GetNewDataCross()); }

bool ItemCrossPromotionSongList::RanAllCross() { return DrawFrom(CrossPromotionsManager::GetAllData()); }

// An entry that is only for the popup's tiles lacks the title that a cell shows.
bool ItemCrossPromotionSongList::DrawFrom(std::vector<std::string> entries) {
    while (!entries.empty()) {
        const std::string drawn = engine::TheRandom().Pick(entries);
        if (Init(drawn)) return true;
        std::erase(entries, drawn);
    }
    return false;
}

void ItemCrossPromotionSongList::OnClickPlay() {
    ItemCrossPromotion::OnClickPlay();
    RanCross();
}

}  // namespace game
