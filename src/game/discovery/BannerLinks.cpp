#include "game/discovery/BannerLinks.h"

#include "game/home/tabs/ITabContent.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

void FollowBanners(MessageSubscriptions& messages, IDiscoveryContent& discovery) {
    for (const auto& [type, page] : {std::pair{MessageBusType::SongBannerAlbum, "ALBUM"},
                                     {MessageBusType::SongBannerGenre, "GENRE"},
                                     {MessageBusType::SongBannerDifficulty, "SONG_DIFFICULTY"}}) {
        messages.Add(type, [&discovery, page](const Message& banner) {
            discovery.Navigate({page, banner.data.Or(std::string())}, false);
        });
    }
}

}  // namespace game
