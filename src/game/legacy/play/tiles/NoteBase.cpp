#include "game/legacy/play/tiles/NoteBase.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Entity.h"
#include "engine/space/BoxCollider.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {

OlderTileField& NoteBase::Field() const { return *Owner().GetAbove<OlderTileField>(); }

void NoteBase::Setup(const NotePtr& note, const NotePlace& place) {
    constexpr float kReach = 680, kMostMore = 240;
    data = note;
    tileIndex = place.tileIndex;
    coffLoop = place.coffLoop;
    isSilentNote = place.isSilentNote;
    isNotSyncNote = false;
    nativeY = place.y;
    MoveTo(place.indexColumn, nativeY + Field().distanTouchFalse);
    const float speed = std::max(NoctaviaGameplayData::Instance().GetSpeedSoundTrack(), 1.0f);
    SetTouchHeight(kReach + std::min((speed - 1) * kMostMore, kMostMore));
    height = kTileHeight;
    isClickable = true;
    isFinish = false;
    sprite->color.a = 1;
    if (addAvatar) addAvatar->Owner().SetActive(false);
}

void NoteBase::Rest() {
    dual_note_referen = nullptr;
    isClickable = true;
    isFinish = isSilentNote = isNotSyncNote = false;
}

void NoteBase::MoveTo(int column, float y) {
    indexColumn = column;
    Owner().SetLocalPosition({static_cast<float>(OlderTileField::tileWidth() * column), y, 0});
}

void NoteBase::SetTouchHeight(float height) const { box->SetSize({box->Size().x, height}); }

float NoteBase::GetTopHeightForPass() const {
    constexpr float kBeforeItIsTappedByItself = 300;
    const bool isAuto = Field().gameplay->PlaysItself();
    return Owner().LocalPosition().y + (isAuto ? -kBeforeItIsTappedByItself : GetDistanceAcceptPass());
}
float NoteBase::GetTopHeightForReset() const {
    constexpr float kBelow = 400;
    return Owner().LocalPosition().y + static_cast<float>(height) + kBelow;
}
bool NoteBase::Spans(float y) const {
    const float foot = Owner().LocalPosition().y;
    return foot <= y && y <= foot + static_cast<float>(height);
}

int NoteBase::GetModePerfect(engine::Vec3 vecPerfect, engine::Vec3 pressLocation) const {
    const GameConfigModel& config = ConfigManager::Instance().GameConfigs();
    if (std::abs(vecPerfect.y - pressLocation.y) >= config.DISTANCE_WITH_NOTE) return kBad;
    const float distance = std::abs(vecPerfect.y - (Owner().LocalPosition().y + config.NOTE_CENTER));
    return distance < config.DISTANCE_PERFECT ? kPerfect : distance < config.DISTANCE_GOOD ? kGood : kBad;
}

void NoteBase::CountPress(const TouchCover& touch, int mode, engine::Camera& cam) {
    isClickable = false;
    isFinish = true;
    OlderTileField& field = Field();
    if (addAvatar && addAvatar->Owner().OwnActive()) AudioEffectManager::Instance().PlayEffectAddAvatar();
    if (!isNotSyncNote) field.IncreasePressSuccessSync(*data, cam.ScreenToWorld(touch.position));
    if (!isSilentNote) {
        field.IncreasePressSuccess(*data);
        field.PlaySound(*this, touch);
        NoctaviaGameplayData::Instance().NoteTouch(true, false);
    }
    const int judged = field.gameplay->PlaysItself() ? kPerfect : mode;
    field.onTappedNote(judged);
    field.gameplay->IncreaseAndShowScore(judged, 1);
}

}  // namespace game
