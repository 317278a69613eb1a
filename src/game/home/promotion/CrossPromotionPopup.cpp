#include "game/home/HomeHelpers.h"
#include "game/home/promotion/ItemCrossPromotion.h"
#include "game/liveops/notices/CrossPromotionsManager.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SVView.h"

namespace game {

// The popup with a tile for each of our other apps.
class CrossPromotionPopup : public SVView {
public:
    engine::Ref<engine::Entity> itemCross, content;
    std::vector<engine::Ref<ItemCrossPromotion>> arrayItem;  // tiles that are there already

    void InitListItemCross() {
        std::size_t used = 0;
        for (const std::string& entry : CrossPromotionsManager::GetAllData()) {
            if (used == arrayItem.size())
                arrayItem.emplace_back(engine::Copy(*itemCross, content.Get()).Get<ItemCrossPromotion>());
            const bool isApplied = arrayItem[used]->Init(entry);
            ShowIfSet(arrayItem[used], isApplied);
            if (isApplied) ++used;
        }
    }
    void OnSet(const engine::Any&) override { InitListItemCross(); }  // the end of a play destroys its pictures
    void OnClickClose() { OnClose(); }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(CrossPromotionPopup, itemCross, content, arrayItem, OnClickClose)
};

}  // namespace game
