// Short commands ("play song 7") reach the catalogue through this.
#include "engine/base/text/Text.h"
#include "engine/scene/StartUp.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/actions/SongActions.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

class SongActionsOfCatalogue : public ISongActions {
public:
    bool HasSong(const std::string& id) const override { return Find(id) != nullptr; }
    bool Play(const std::string& id, const std::string& from) override {
        const Scenes scene = SceneManager::CurrentScene();
        if (scene == Scenes::GamePlay || scene == Scenes::GamePlayOnline) return false;
        const SongPtr song = Find(id);
        AnalyticsHelper::LogSongClick(*song, "normal");
        for (const TypeView layer : {TypeView::SCREEN, TypeView::POPUP, TypeView::OVERLAY}) {
            SV_Root::Instance().CloseAllView(layer);
        }
        const bool hasTheme = !engine::Trim(song->ActionPhase).empty();
        StartPlay(song, {.from = from,
                         .theme = hasTheme ? "" : Singleton::GameInfo().DefaultTheme(),
                         .transition = PlayTransition::None});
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

AT_LOAD(engine::AtStart(engine::StartPhase::AfterFirstScene,
                        [] { ISongActions::Current() = std::make_shared<SongActionsOfCatalogue>(); }));

}  // namespace
}  // namespace game
