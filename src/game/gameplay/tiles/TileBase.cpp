#include "game/gameplay/tiles/TileBase.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/space/BoxCollider.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/gameplay/tiles/TileDebug.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/player/inventory/Counter.h"
#include "game/tiles/EffectPlayer.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

constexpr float kDepthOfNote = 1e-7f;  // later notes lie a hair farther back

engine::PerRun<engine::Ref<engine::Camera>> gameplayCamera;

// An experiment may keep tiles from changing their looks: "30|off".
bool ReadIgnoreFever() {
    const AbtestController& tests = AbtestController::Instance();
    if (tests.GetOptionAb("AB_FEVER_MODE5") < 0) return false;
    const std::string parts = tests.GetDataOptionAb("AB_FEVER_MODE5");
    const std::size_t bar = parts.find('|');
    return bar != parts.npos && bar == parts.rfind('|') && parts.substr(bar + 1) != "on";
}

}  // namespace

engine::Camera* TileBase::CurrentCamera() { return gameplayCamera->Get(); }
void TileBase::SetCurrentCamera(engine::Camera* camera) { *gameplayCamera = camera; }

void TileBase::OnCreated() {
    Owner().SetPosition(Vec3(0));
    if (!hit_box && sprite) {
        hit_box = sprite->Owner().Get<engine::BoxCollider>();
        if (hit_box) hit_box->SetEnabled(!TheDeveloperSwitches().useTouchAssistant);
    }
    if (hit_box) hit_offset_cache = hit_box->Offset();
    ignoreFeverMess = ignoreFeverMess || ReadIgnoreFever();
    if (feverSprite) {
        MessageBus::Instance().Subscribe(MessageBusType::FeverModeColor, {this, &TileBase::OnFeverModeActivate});
    }
    for (const auto& effect : {positionEffectWhenHit, centerEffectWhenHit}) {
        if (effect) effect->Clear();
    }
}

void TileBase::Setup(const NotePtr& note, const Place& place) {
    noteData = note;
    startX = place.startX;
    startY = place.startY;
    tileSizeX = place.sizeX;
    tileSizeY = place.sizeY;
    cameraSpeed = place.cameraSpeed;
    currentScale = place.currentScale;
    syncPos = place.syncPos;
    globalIndex = place.index;
    contentSize = {tileSizeX, tileSizeY};
    dual_tile = nullptr;
    fingers_.clear();
    reachedSync = reachedSyncThisFrame = isHit = isShieldHit = isEntered = _isHold = dragHitWrong = false;
    dragHitCount = bonus = 0;

    SetEnableHitbox(true);
    const Vec3 now = Position();
    const int order = note ? note->noteOrder : 0;  // tiles for show have none
    Owner().SetPosition({now.x, now.y, static_cast<float>(order) * kDepthOfNote});
    if (TileDebug* debug = TileDebug::Of(Owner())) debug->ShowNumber(order);
    SetActiveIfNotNull(effFeverMode, false);
    SetActiveIfNotNull(endHitEffect, false);
    if (feverSprite && !ignoreFeverMess) {
        feverSprite->color.a = 1;
        feverSprite->SetEnabled(GamePlayCore::Instance().IsInFeverMode());
    }
}

void TileBase::SetEnableHitbox(bool enable) {
    if (hit_box) hit_box->SetEnabled(enable);
}

void TileBase::SetBoxSize(float sizeX, float sizeY, float offsetY) {
    if (!hit_box) return;
    if (hit_box->Owner().Get<engine::SpriteRenderer>()) {
        const float scale = hit_box->Owner().WorldScale().x;
        if (scale != 0) sizeX /= scale;
    }
    hit_box->SetSize({sizeX, sizeY});
    hit_box->SetOffset({hit_offset_cache.x, offsetY});
    if (TileDebug* debug = TileDebug::Of(Owner())) debug->ShowBox(*hit_box);
}

bool TileBase::IsInsideBox(Vec3 point) const {
    if (!hit_box) return false;
    const Vec3 place = Position();
    return std::abs(point.x - place.x) <= hit_box->Size().x / 2 && point.y <= place.y + hit_box->Size().y;
}

void TileBase::UpdateLanePos(int newLane, float x) {
    lane = newLane;
    startX = x;
    const Vec3 now = Position();
    Owner().SetPosition({x, now.y, now.z});
}

void TileBase::UpdatePosition(float deltaTime, float) {
    previousDeltaTime = deltaTime;
    reachedSyncThisFrame = !reachedSync && syncPos && Position().y <= syncPos->Position().y - tileSizeY * 0.25f;
    reachedSync = reachedSync || reachedSyncThisFrame;
}

void TileBase::SetSize(float sizeX, float sizeY) {
    tileSizeX = sizeX;
    tileSizeY = sizeY;
    OnSizeChanged();
}

// --- fingers

void TileBase::SetIsHold(bool hold) {
    _isHold = hold;
    if (!hold) OnHoldStop();
}

void TileBase::OnPointerDown(const engine::PointerEvent& event) {
    fingers_[event.finger] = true;
    if (GamePlayCore::Instance().lockTap) return;
    TheCounter().touches += static_cast<int>(engine::TheInput().Touches().size());
    OnHit(event);
}

void TileBase::OnHit(const engine::PointerEvent& event) {
    if (isHit) return;
    if (GamePlayCore::Instance().IsInFeverMode()) SetActiveIfNotNull(effFeverMode, true);
    Hit(event.press.world);
}

void TileBase::Hit(Vec3 worldPosition) {
    if (isShieldHit) return;
    _isHold = isEntered = true;
    _positionOnHit = Position();
    isHit = !checkHitTileCustomLogic || checkHitTileCustomLogic->ShoudBeCountAsHit(*this, worldPosition);
    if (isHit) {
        if (blinking_.Active()) blinking_.Complete();
        DoHitEffect(worldPosition);
        OnTileHit_PointerDown(*this, worldPosition);
    }
    if (TileDebug* debug = TileDebug::Of(Owner())) debug->ShowHit(worldPosition);
    const bool ownEffect = !Singleton::FeatureConfig().NewDefaultTheme.IsEnabled();
    if (ownEffect && GamePlayCore::Instance().GetVFXState(VfxId::TapEffect)) SetActiveIfNotNull(endHitEffect, true);
}

// Thumbs may change on a tile that is held, and one that only brushes it ends nothing.
bool TileBase::IsUnderFinger() const {
    return std::ranges::any_of(fingers_, [](const auto& finger) { return finger.second; });
}

void TileBase::OnPointerUp(const engine::PointerEvent& event) {
    fingers_.erase(event.finger);
    if (!IsUnderFinger()) OnLift(event);
}

void TileBase::OnPointerEnter(const engine::PointerEvent& event) {
    if (const auto known = fingers_.find(event.finger); known != fingers_.end()) known->second = true;
}

void TileBase::OnPointerExit(const engine::PointerEvent& event) {
    if (const auto known = fingers_.find(event.finger); known != fingers_.end()) known->second = false;
    if (!IsUnderFinger()) OnLeave(event);
}

void TileBase::OnLift(const engine::PointerEvent& event) {
    if (!isHit) return;
    OnTileHit_PointerUp(*this, event.press.world);
    SetIsHold(false);
}

void TileBase::OnLeave(const engine::PointerEvent&) { SetIsHold(false); }

void TileBase::ShieldHit(Vec3 worldPosition) {
    isShieldHit = true;
    OnShieldHit(*this, worldPosition);
}

void TileBase::DoHitEffect(Vec3 worldPosition) {
    if (positionEffectWhenHit) {
        const Vec3 place = Position();
        const float reach = tileSizeX / 3.5f;
        const float x = std::clamp(worldPosition.x, place.x - reach, place.x + reach);
        positionEffectWhenHit->Owner().SetPosition({x, worldPosition.y, place.z});
        positionEffectWhenHit->Play();
    }
    if (centerEffectWhenHit) centerEffectWhenHit->Play();
    OnDoHitEffect(worldPosition);
}

void TileBase::Haptic(HitPrecision, std::optional<HapticTypeConfig> type) { PlayHaptic(type); }

void TileBase::PlayHaptic(std::optional<HapticTypeConfig> type) {
    HapticFeedbackController& phone = HapticFeedbackController::Instance();
    if (type) phone.Haptic(*type);
    else phone.TileHaptic();
}

// --- looks

TileBase::Vec2 TileBase::GetSizeRender() const { return Vec2(sprite->WorldBounds().Size()); }

void TileBase::LoseEffect() { blinking_ = BlinkThreeTimes(*sprite); }

bool TileBase::IsFeverColor(const Message& message) {
    const engine::Color c = message.data.Or(engine::Color());
    const engine::Vec4 away(c.r - 1, c.g - 1, c.b - 1, c.a - 1);
    return dot(away, away) >= 9.9999994e-11f;  // white says that fever is over
}

void TileBase::OnFeverModeActivate(const Message& message) {
    if (!ignoreFeverMess && feverSprite) feverSprite->SetEnabled(IsFeverColor(message));
}

bool TileBase::IsLongSfxNote() const {
    return noteData && (noteData->type == NoteDataType::Multi_Sfx || noteData->type == NoteDataType::Dual_Multi_Sfx);
}

}  // namespace game
