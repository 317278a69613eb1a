// The song of the older play, and how its earlier variant lets a tap be heard.
#include "engine/draw/Screen.h"
#include "engine/particles/Particles.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {

void OlderTileField::ForceStopSound() const { audio1->ForceStopSound(); }
void OlderTileField::FadeOutSound() const { audio1->FadeOutMusic(); }

void OlderTileField::PlaySound(const NoteBase& note, const TouchCover& touch) {
    if (firstNote_ == &note) return;  // its stretch of the song began without a tap
    firstNote_ = nullptr;
    PlayStretch(*note.data, VolumeOf(touch));
}

void OlderTileField::PlayStretch(const NoteData& note, float volume) const {
    const float delay = ConfigManager::Instance().GameConfigs().AUDIO_DELAY_PLAY;
    audio1->PlaySound(note, note.timeAppear + delay, note.timeKeepSong, NoctaviaGameplayData::Instance().Speed(),
                      volume);
}

float OlderTileField::VolumeOf(const TouchCover& touch) const {
    constexpr float kScreenWidth = 10.8f;
    if (!variant_.HearsHeight() || gameplay->PlaysItself()) return 1;
    return ABSmoothnessManager::GetRealVolume(touch.position.y / engine::TheScreen().Size().x * kScreenWidth);
}

void OlderTileField::WaitForFirstNote() {
    if (!variant_.BeginsByItself()) return;
    firstNote_ = GetLastNoteCanTouch();
    isFirstHeard_ = false;
}

void OlderTileField::BeginSongOnTheLine() {
    constexpr float kBelowTheLine = 24;
    if (!firstNote_ || isFirstHeard_) return;
    if (firstNote_->Owner().LocalPosition().y >= GetPerfectLocation().y - kBelowTheLine) return;
    isFirstHeard_ = true;
    PlayStretch(*firstNote_->data, 1);
}

void OlderTileField::SetEffectPerfect(const NoteBase& note, int mode) const {
    if (mode != NoteBase::kPerfect || !effectPerfect) return;
    const engine::Vec3 middle =
        lineRoot->ToWorld(note.Owner().LocalPosition() + engine::Vec3(tileWidth() / 2.0f, 0, 0));
    engine::Entity& effect = effectPerfect->Owner();
    effect.SetPosition({middle.x, effect.Position().y, 0});
    effectPerfect->Play();
}

}  // namespace game
