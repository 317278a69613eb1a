// Turns of the song on the older play's field, and how a play is lost there.
#include <fmt/format.h>

#include "engine/draw/Camera.h"
#include "engine/motion/TweenValue.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/kit/logging/LogV2.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/legacy/play/tiles/NoteMultiSyncOp3.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/tiles/older/NoteDie.h"

namespace game {

using engine::Vec3;
using GameState = ZivuzEzuvazediGamePlaySyncOp3::GameState;

// --- progress

// Tiles that were left out count as soon as a later one is tapped.
void OlderTileField::IncreasePressSuccess(const NoteData& note) {
    if (variant_.meetsFinger) {
        const int last = progressNotes_.empty() ? note.noteOrder - 1 : *progressNotes_.rbegin();
        for (int skipped = last + 1; skipped < note.noteOrder; ++skipped) {
            progressNotes_.insert(skipped);
            IncreasePressSuccess(*Play().notesData.at(static_cast<std::size_t>(skipped)));
        }
        progressNotes_.insert(note.noteOrder);
    }
    ++Play().inGamePointPress;
    if (note.noteEvent > 0 && note.noteEvent % 2 == 1) {
        if (note.noteEvent == 1 && Play().inGameTrack < 1) return;
        if (note.noteEvent == 1) {
            Play().SetSpeed(GlobalService::Instance().CurrentSongPlay()->GetSpeedinGameTrack(Play().inGameTrack));
        }
        return Play().SetCameraSpeed();
    }
    if (note.noteEvent < 2) return;
    if (note.isLastNote) {
        progressNotes_.clear();
        if (variant_.meetsFinger) Start(StopAudioSong(note.duration));
    }
    const int track = ++Play().inGameTrack;
    if (NoctaviaGameplayData::IsChallengeMode()) return;
    const int star = track <= 4 ? track : track == 6 ? 5 : track == 9 ? 6 : 0;  // stars of one round, crowns of three
    if (star <= Play().Star()) return;
    Play().SetStar(star);
    gameplay->EffectStar();
}

bool OlderTileField::IsLongGone(const NoteData& note) const {
    constexpr int kTilesBack = 5;
    return note.noteOrder < tileOderSync_ - kTilesBack;
}

engine::Routine OlderTileField::WaitForPressSilentTiles(NoteList notes) {
    for (const NotePtr& note : notes) {
        if (IsLongGone(*note)) continue;
        while (audio1->GetTimeInPlayNow() < audio1->GetFormTime(note->timeAppear)) co_await engine::NextFrame();
        IncreasePressSuccess(*note);
    }
}

engine::Routine OlderTileField::WaitForPressSilentTiles2(NoteList notes) const {
    for (const NotePtr& note : notes) {
        const int order = note->noteOrder;
        if (IsLongGone(*note)) {
            LogV2::Log(fmt::format("Tile {} is long gone", order));
            continue;
        }
        LogV2::LogWarning(fmt::format("Tile {}: the song is at {:.2f} s of {:.2f}", order, audio1->GetTimeInPlayNow(),
                                      audio1->GetFormTime(note->timeAppear)));
        co_await engine::NextFrame();
    }
}

engine::Routine OlderTileField::StopAudioSong(float duration) {
    constexpr float kUsual = 0.5f, kSooner = 0.1f;
    co_await engine::Seconds((duration > 0 ? duration : kUsual) / Play().Speed() - kSooner);
    NoctaviaNativeAudio::Instance().PlayChangeSpeedAndVolume(0, 1);
}

// The song begins anew, and faster, with its first tile.
engine::Routine OlderTileField::WaitForLoopGame() {
    gameplay->SetState(GameState::Paused);
    if (!variant_.meetsFinger) ForceStopSound();
    co_await engine::Seconds(variant_.beforeTurn);
    if (variant_.meetsFinger) ResetPosContinue();
    tileOderSync_ = 0;
    Play().SetSpeed(GlobalService::Instance().CurrentSongPlay()->GetSpeedinGameTrack(Play().inGameTrack));
    audio1->ResetOnStart();
    co_await engine::Seconds(variant_.afterTurn);
    WaitForFirstNote();
    gameplay->SetState(gameplay->isListenThisSong ? GameState::AutoPlay : GameState::Playing);
}

// --- losing

bool OlderTileField::CheckGameOver() {
    const float bottom = GetBottomPosition();
    const bool isAuto = gameplay->PlaysItself();
    for (std::size_t i = 0; i < listNoteActive_.size(); ++i) {
        const engine::Ref<NoteBase> note = listNoteActive_[i];
        if (note->isFinish) continue;
        if (bottom <= note->GetTopHeightForPass()) return false;
        if (!isAuto) {
            gameplay->ChangeStatusToGameOver();
            Start(RoutineGameOverByMissing(note));
            return true;
        }
        note->Press(TouchCover(0), NoteBase::kBad, *noteCamera);
        if (auto* held = dynamic_cast<NoteMultiSyncOp3*>(note.Get())) held->OnShowUIWhenPress(0);
    }
    return false;
}

void OlderTileField::EndInMusic() {
    ForceStopSound();
    onMiss();
    AudioEffectManager::Instance().PlayMissNote();
}

void OlderTileField::GameOverByPressWrong(Vec3 place, NoteBase& note) {
    gameplay->ChangeStatusToGameOver();
    EndInMusic();
    GenerateNoteDie(place, note);
    Start(RoutineGameOverByPressWrong());
}

engine::Routine OlderTileField::RoutineGameOverByPressWrong() {
    co_await engine::Seconds(0.4);
    if (const NoteBase* next = GetLastNoteCanTouch()) {  // shows which tile would have been right
        engine::Entity& camera = noteCamera->Owner();
        const float way = next->Owner().LocalPosition().y + Config().NOTE_CENTER - GetPerfectLocation().y;
        engine::MoveLocalYTo(camera, camera.LocalPosition().y + way, 0.5);
    }
    co_await engine::Seconds(0.8);
    gameplay->ProcessGameOverEvent();
}

// The field runs back to the tile, which blinks.
engine::Routine OlderTileField::RoutineGameOverByMissing(engine::Ref<NoteBase> missed) {
    EndInMusic();
    co_await engine::Seconds(0.4);
    const float part = variant_.meetsFinger ? std::min(ShapeFactor(), 1.0f) : ShapeFactor();
    const float way = missed->GetDistanceAcceptPass() - Config().PERPECT_LOCATION - Config().PERPECT_LOCATION_Y_SPRITE -
                      Config().NOTE_CENTER;
    engine::Entity& camera = noteCamera->Owner();
    engine::MoveLocalYTo(camera, camera.LocalPosition().y - way * part, 0.5).SetEase(engine::Ease::InOutQuad);
    co_await engine::Seconds(0.5);
    for (int i = 0; i < 8 && missed; ++i) {
        missed->Owner().SetActive(i % 2 == 1);
        co_await engine::Seconds(0.1);
    }
    gameplay->ProcessGameOverEvent();
}

// Marks the wrong tap: in the lane under the finger, at the height of the tile that was meant.
void OlderTileField::GenerateNoteDie(Vec3 place, const NoteBase& note) const {
    static constexpr double kStays = 2;
    const auto lane = std::floor(place.x / static_cast<float>(tileWidth()));
    auto& mark = *engine::Copy(noteDie->Owner(), lineRoot.Get()).Get<NoteDie>();
    mark.Owner().SetLocalPosition({lane * static_cast<float>(tileWidth()), note.Owner().LocalPosition().y, 0});
    mark.Setup(static_cast<float>(note.height));
    mark.FadeOut(1.2f, 0.5f);
    mark.Start([marked = engine::Ref<engine::Entity>(mark.Owner())]() -> engine::Routine {
        co_await engine::Seconds(kStays);
        engine::Destroy(*marked);
    });
}

}  // namespace game
