#include "game/session/GamePlaySceneController.h"

#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/sound/SongPlayer.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/tiles/TileStart.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/session/LevelLoader2.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

void GamePlaySceneController::OnFirstFrame() {
    MessageBus::Instance().Initialize();
    MessageBus::Instance().Subscribe(MessageBusType::EndGame, {this, &GamePlaySceneController::OnEndGame});
    const std::string name = engine::TheSettings().Text("song", engine::ThePreferences().Text("song", "ode-to-joy"));
    const SongPtr chosen = LevelLoader2::FindSong(name);
    GlobalService::Instance().SetCurrentSongPlay(chosen);
    const auto sound = chosen ? LevelLoader2::FindSound(*chosen) : std::nullopt;
    if (!sound || !song->Open(*sound)) return engine::LogError("no such song: " + name);
    NoteList notes = LevelLoader2::PrepareNoteData(*chosen);
    if (notes.empty()) return;

    MidiParsedSignal parsed{notes, {}};
    for (const NotePtr& note : notes) parsed.NoteTypes.insert(note->type);
    signalBus_->Fire(parsed);
    GamePlayCore& core = GamePlayCore::Instance();
    core.OnLoseGame += {this, &GamePlaySceneController::OnLose};
    ReloadTileSet();
    core.Setup(chosen, std::move(notes), song->GetClip());
    startTile->Reset();
}

void GamePlaySceneController::OnDestroyed() {
    MessageBus::Instance().Unsubscribe(MessageBusType::EndGame, {this, &GamePlaySceneController::OnEndGame});
}

void GamePlaySceneController::ReloadTileSet() { GamePlayCore::Instance().SetTilePrefabs(tiles); }

void GamePlaySceneController::OnLose() {
    if (const auto& tile = GamePlayCore::Instance().Taps().lastDieTile) tile->LoseEffect();
    Start(PlayAgain(1));
}

void GamePlaySceneController::OnEndGame(const Message&) { Start(PlayAgain(0)); }

engine::Routine GamePlaySceneController::PlayAgain(double pause) {
    co_await engine::Seconds(pause);
    GamePlayCore::Instance().ReplayGame();
}

}  // namespace game
