#include "game/player/records/SongIds.h"

#include "engine/base/text/ParseNumber.h"
#include "game/config/app/GameConst.h"

namespace game {

std::string SongIdsToText(const SongIds& ids) {
    return std::to_string(ids.first) + GameConst::SEPERATOR_VERTICAL_DASH + ids.second;
}
SongIds SongIdsFromText(std::string_view text) {
    const std::size_t bar = text.find(GameConst::SEPERATOR_VERTICAL_DASH);
    return {engine::ParseNumber<int>(text.substr(0, bar)).value_or(0),
            std::string(bar == text.npos ? "" : text.substr(bar + 1))};
}

}  // namespace game
