#include "game/songs/packs/ConfigSongPack.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/kit/utilities/Contains.h"
#include "game/sdk/GeoLocationManager.h"

namespace game {
namespace {

template <class Records, class Test>
typename Records::value_type First(const Records& packs, Test test) {
    const auto found = std::ranges::find_if(packs, [&](const auto& pack) { return test(*pack); });
    return found == packs.end() ? nullptr : *found;
}

}  // namespace

const ConfigSongPack::Records& ConfigSongPack::GetSortedPack() {
    if (sorted_) return *sorted_;
    const std::string here = engine::ToUpper(GeoLocationManager::Instance().GetCountryCode());
    sorted_ = records;
    std::ranges::stable_partition(*sorted_,
                                  [&](const Record& pack) { return pack->country == "GL" || pack->country == here; });
    return *sorted_;
}

ConfigSongPack::Record ConfigSongPack::GetPackById(int id) const {
    return First(records, [&](const ConfigSongPackItem& pack) { return pack.id == id; });
}
ConfigSongPack::Record ConfigSongPack::GetPackById(std::string_view id) const {
    const std::optional<int> number = engine::ParseNumber<int>(id);
    return number ? GetPackById(*number) : nullptr;
}
ConfigSongPack::Record ConfigSongPack::GetPackContanSongId(std::string_view songId) const {
    return First(records, [&](const ConfigSongPackItem& pack) { return Contains(pack.SongIDs(), songId); });
}
ConfigSongPack::Record ConfigSongPack::GetPackContainsPromoteSongId(std::string_view songId) const {
    return First(records, [&](const ConfigSongPackItem& pack) { return Contains(pack.PromoteSongIds(), songId); });
}
ConfigSongPack::Records ConfigSongPack::GetAllPacksByGroup(std::string_view group) const {
    Records packs;
    std::ranges::copy_if(records, std::back_inserter(packs),
                         [&](const Record& pack) { return pack->group_pack == group; });
    std::ranges::stable_sort(packs, {}, [](const Record& pack) { return pack->position; });
    return packs;
}
void ConfigSongPack::RefreshAllPacks() {
    for (const Record& pack : records) pack->RefreshSongDataItems();
}

}  // namespace game
