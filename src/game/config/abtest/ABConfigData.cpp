#include "game/config/abtest/ABConfigData.h"

#include "engine/base/text/ParseNumber.h"

namespace game {

const ABModelData* ABConfigData::GetABData(std::string_view id) const {
    for (const ABModelData* data :
         {static_cast<const ABModelData*>(vocalSong.get()), static_cast<const ABModelData*>(reviveScreen.get()),
          static_cast<const ABModelData*>(ratingFlow.get())}) {
        if (data && data->id == id) return data;
    }
    return nullptr;
}

std::vector<std::string> AbTestRedTileData::Config() const {
    const auto level = [](std::string_view setting) {
        return engine::ParseNumber<int>(setting.substr(0, setting.find(':'))).value_or(0);
    };
    std::vector<std::string> sorted = config;
    std::ranges::stable_sort(sorted, std::greater(), level);
    return sorted;
}

}  // namespace game
