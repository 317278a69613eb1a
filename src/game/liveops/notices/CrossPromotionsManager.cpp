#include "game/liveops/notices/CrossPromotionsManager.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

CrossPromotion::CrossPromotion(std::string_view entry) {
    std::vector<std::string> parts = engine::Split(entry, "#");
    fields = parts.size();
    parts.resize(8);
    if (IsWebAddress(parts[0])) bannerUrl = parts[0];
    if (IsWebAddress(parts[1])) iconUrl = parts[1];
    if (IsWebAddress(parts[2])) link = parts[2];
    clickEvent = parts[4];
    titleKey = parts[5];
    tileImpressionEvent = parts[6];
    cellImpressionEvent = parts[7];
}

void CrossPromotionsManager::Init() {
    if (std::exchange(isInit, true) || !ConfigManager::Instance().GameConfigs().cacheimgcross) return;
    for (const std::string& entry : GetNewDataCross()) {
        const CrossPromotion app(entry);
        for (const std::string& url : {app.bannerUrl, app.iconUrl}) {
            if (!url.empty()) ImageFactory::Load(url);
        }
    }
}

std::vector<std::string> CrossPromotionsManager::GetAllData() {
    std::vector<std::string> all = ConfigManager::Instance().GameConfigsFrb().crossPromotionStore;
    std::erase_if(all, [](const std::string& entry) { return CrossPromotion(entry).link.empty(); });
    return all;
}

std::vector<std::string> CrossPromotionsManager::GetNewDataCross() {
    const std::vector<std::string> all = GetAllData();
    std::vector<std::string> fresh;
    const std::string clicked = "," + engine::ThePreferences().Text(GameConst::CACHE_CROSS_ITEM_CLICK) + ",";
    std::ranges::copy_if(all, std::back_inserter(fresh), [&](const std::string& entry) {
        return clicked.find("," + CrossPromotion(entry).link + ",") == std::string::npos;
    });
    if (fresh.empty() && !all.empty()) fresh.push_back(all.front());
    return fresh;
}

void CrossPromotionsManager::NoteClick(const std::string& link) {
    const std::string before = engine::ThePreferences().Text(GameConst::CACHE_CROSS_ITEM_CLICK);
    engine::ThePreferences().SetText(GameConst::CACHE_CROSS_ITEM_CLICK, before.empty() ? link : before + "," + link);
    engine::ThePreferences().Save();
}

}  // namespace game
