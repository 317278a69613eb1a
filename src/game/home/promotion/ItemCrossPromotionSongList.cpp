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

bool ItemCrossPromotionSongList::DrawFrom(const std::vector<std::string>& entries) {
    if (!entries.empty()) Init(engine::TheRandom().Pick(entries));
    return !entries.empty();
}

void ItemCrossPromotionSongList::OnClickPlay() {
    ItemCrossPromotion::OnClickPlay();
    RanCross();
}

}  // namespace game
