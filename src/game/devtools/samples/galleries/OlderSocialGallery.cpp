#include "engine/host/Journal.h"
#include "game/app/SceneManager.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/records/CloudResults.h"
#include "game/social/friends/LeaderBoardHomeItem.h"

namespace game::samples {

// Fills the rows of the older home block, and asks the older conflict question about a made-up profile.
class OlderSocialGallery : public engine::Component {
public:
    engine::Ref<LeaderBoardHomeItem> other, own;

    void Ask() const {
        const auto profile = std::make_shared<PlayerDataModel>();
        profile->facebook_name = "Velvet Heron";
        profile->level = 12;
        profile->coin = 3400;
        profile->ruby = 56;
        const auto note = [](bool isServer) {
            engine::TheJournal().Note("conflict", isServer ? "kept server" : "kept local");
        };
        SceneManager::OpenPopup(Scenes::ConflictDataPopUp, ConflictDataHandle{profile, note});
    }
    DESCRIBED(OlderSocialGallery, other, own, Ask)

private:
    void OnFirstFrame() override {
        OnePlayerRankingData player;
        player.id = TheProfile().facebook_id;
        player.totalCrown = 9;
        player.totalStar = 48;
        own->Init(player, "2");
        player.id = "sample";
        player.totalCrown = 21;
        other->Init(player, "1");
    }
};

}  // namespace game::samples
