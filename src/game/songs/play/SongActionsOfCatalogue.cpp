// Short commands ("play song 7") reach the catalogue through this.
#include "engine/scene/StartUp.h"
#include "game/config/ConfigManager.h"
#include "game/kit/actions/SongActions.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/audio/PlaySongPreviewManager.h"
#include "game/songs/play/SongPlayService.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

class SongActionsOfCatalogue : public ISongActions {
public:
    bool HasSong(const std::string& id) const override { return Find(id) != nullptr; }
    bool Play(const std::string& id, const std::string& from) override {
        if (GlobalService::Instance().isGamePlay) return false;
        SongPlayService::OnSongPlay(Find(id), 0, from);
        return true;
    }
    void Unlock(const std::string& id) override {
        PlayerDataService& player = PlayerDataService::Instance();
        player.GetPlayerData().SetUnlockMethod(Find(id).get(), UNLOCK_METHOD::ACTION_REWARD_SONG);
        player.ForceSave(true);
    }
    void Preview(const std::string& id) override { PlaySongPreviewManager::Instance().PlayPreview(Find(id)); }

private:
    static SongPtr Find(const std::string& id) {
        const auto& songs = ConfigManager::Instance().configSongData();
        return songs ? songs->GetSongDataItemById(std::string_view(id)) : nullptr;
    }
};

const bool added = engine::AtStart(engine::StartPhase::AfterFirstScene,
                                   [] { ISongActions::Current() = std::make_shared<SongActionsOfCatalogue>(); });

}  // namespace
}  // namespace game
