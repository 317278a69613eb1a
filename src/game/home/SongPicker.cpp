#include "game/home/SongPicker.h"

#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/home/SmoothSwichScene.h"
#include "game/player/GlobalService.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/session/start/StartCardUGUI.h"
#include "game/songs/table/BuiltInSongs.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

void SongPicker::OnFirstFrame() {
    SmoothSwichScene::Instance().Show(false, 0.2f);
    AudioEffectManager::Instance().PlayBGwithCache(nullptr, 0);
    for (const SongPtr& song : BuiltInSongs().records) {
        engine::Entity& row = engine::Copy(*rowTemplate, list.Get());
        row.name = song->songName;
        row.Get<StartCardUGUI>()->SetData(song);
        for (engine::Button* button : row.GetAllBelow<engine::Button>())
            button->clicked += {*this, [song] { Play(song); }};
    }
}

void SongPicker::Play(const SongPtr& song) {
    AudioEffectManager::Instance().PlayGoToGame();
    AnalyticsHelper::LogSongClick(*song, "normal");
    GlobalService::Instance().SetSongToPlay(song, song->ActionPhase, GAME_PLAY_MODE::NORMAL, "home");
    SceneManager::OpenScene(Scenes::GamePlay);
}

}  // namespace game
