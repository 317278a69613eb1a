#include "game/assets/moodchange/DynamicMoodchangeSoundModel.h"

#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"

namespace game {

engine::Task<bool> DynamicMoodchangeSoundModel::LoadCatalogIfNeeded() const {
    constexpr float kPatience = 10;  // seconds
    const std::string url = AddressablesLoader::GetCatalogUrl("catalog_moodchange_ota_catalog");
    return Singleton::AddressablesLoader().LoadCatalog(url, kPatience, true);
}

}  // namespace game
