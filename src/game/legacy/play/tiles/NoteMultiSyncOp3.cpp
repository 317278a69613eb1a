#include "game/legacy/play/tiles/NoteMultiSyncOp3.h"

#include "engine/base/math/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Entity.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/player/GlobalService.h"
#include "game/session/bars/SpriteNumberItem.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {
namespace {

constexpr float kUnit = 100;  // of the field, in one of a sprite

void SetDrawnHeight(engine::SpriteRenderer& part, float height) { part.size.y = height / kUnit; }

}  // namespace

void NoteMultiSyncOp3::Setup(const NotePtr& note, const NotePlace& place) {
    NoteBase::Setup(note, place);
    isActive_ = isActiveAuto_ = isMoveComplete_ = false;
    cacheYHeight_ = 0;
    lbScoreLabel->SetActive(false);
    tailSprite->Owner().SetActive(false);
    if (effectMulti) effectMulti->SetActive(false);
    SetHeight(static_cast<int>(note->duration * GlobalService::Instance().CurrentSongPlay()->beginDistanceBySecond));
}

void NoteMultiSyncOp3::SetHeight(int newHeight) {
    constexpr float kReach = 800, kMostMore = 240;
    constexpr int kShortest = kTileHeight;
    height = std::max(newHeight, kShortest);
    const float speed = NoctaviaGameplayData::Instance().GetSpeedSoundTrack();
    SetTouchHeight(kReach + std::min((speed - 1) * kMostMore, kMostMore));
    SetDrawnHeight(*sprite, static_cast<float>(height));
    lbScoreLabel->SetLocalPosition({lbScoreLabel->LocalPosition().x, static_cast<float>(height), 0});
}
void NoteMultiSyncOp3::ForceCut(float newHeight) { SetHeight(static_cast<int>(newHeight)); }

void NoteMultiSyncOp3::Press(const TouchCover& touch, int mode, engine::Camera& cam) {
    if (!isClickable) return;
    CountPress(touch, mode, cam);
    myCam_ = cam;
    isActiveAuto_ = Field().gameplay->PlaysItself();
    if (!isActiveAuto_) Field().HoldBy(touch, *this);
}

void NoteMultiSyncOp3::OnShowUIWhenPress(float touchY) {
    constexpr float kAboveFinger = 190, kLeast = 380;
    isActive_ = true;
    cacheYHeight_ = std::max(touchY + kAboveFinger - Owner().LocalPosition().y, kLeast);
    ActiveTouchUI();
}

void NoteMultiSyncOp3::OnLateFrame() {
    if ((!isActive_ && !isActiveAuto_) || isMoveComplete_) return;
    cacheYHeight_ += Field().cacheDeltaMove;
    ActiveTouchUI();
    if (cacheYHeight_ >= static_cast<float>(height)) OnReleaseTouch();
}

void NoteMultiSyncOp3::ActiveTouchUI() {
    const float filled = std::min(cacheYHeight_, static_cast<float>(height));
    SetDrawnHeight(*tailSprite, filled);
    if (effectMulti) {
        effectMulti->SetActive(true);
        effectMulti->SetLocalPosition({effectMulti->LocalPosition().x, filled, 0});
    }
    if (tailSprite->Owner().OwnActive()) return;
    tailSprite->Owner().SetActive(true);
    if (!midlePoint || !myCam_) return;
    const engine::Vec3 top = tailSprite->Owner().ToWorld({0, filled / kUnit, 0});
    NoctaviaGameplayData::Instance().NoteTouch(myCam_->WorldToViewport(top), tileIndex, true);
}

void NoteMultiSyncOp3::OnReleaseTouch() {
    const int tiles = engine::RoundToInt(static_cast<float>(height) / kTileHeight);
    const int points = std::max(1, tiles - 1);
    isMoveComplete_ = true;
    SetTextNumScore(points);
    Field().gameplay->IncreaseAndShowScore(0, points);
    tailSprite->Owner().SetActive(false);
    sprite->color.a = kPressedAlpha;
    OnKeepTouchEnd();
}

void NoteMultiSyncOp3::OnKeepTouchEnd() {
    isActive_ = false;
    if (effectMulti) effectMulti->SetActive(false);
    Field().ReleaseLight(*this);
    NoctaviaGameplayData::Instance().NoteTouch(false, false);
    if (midlePoint) NoctaviaGameplayData::Instance().NoteEnded(tileIndex);
}

void NoteMultiSyncOp3::Rest() {
    if (isActive_) OnKeepTouchEnd();
    isActiveAuto_ = false;
    NoteBase::Rest();
}

void NoteMultiSyncOp3::SetTextNumScore(int points) {
    const int shown = std::min(points, 99);
    lbScoreLabel->SetActive(true);
    if (shown > 9) LUISriteNum.at(0)->SetNumber(shown / 10);
    else LUISriteNum.at(0)->SetInvisible();
    LUISriteNum.at(1)->SetNumber(shown % 10);
}

}  // namespace game
