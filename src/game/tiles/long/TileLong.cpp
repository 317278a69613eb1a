#include "game/tiles/long/TileLong.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/space/BoxCollider.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/shader/AlphaGradient.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/BonusScoreInLongTile.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/tiles/SpriteGradient.h"
#include "game/tiles/TileConfig.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileLong::OnCreated() {
    HeldTile::OnCreated();
    for (AlphaGradient* mask : {gradientFever.Get(), gradientHold.Get()}) {
        if (mask && !ignoreFeverMess) mask->SetupMaterial();
    }
    if (!Singleton::GameConfigManager().IsDevMode()) return;
    LogV2::Log("[Creative] Tile long sub event creative theme change");
    MessageBus::Instance().Subscribe(MessageBusType::CreativeThemeChange, {this, &TileLong::OnCreativeThemeChange});
}

void TileLong::OnCreativeThemeChange(const Message& message) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    if (!look || !look->tileLongSprite) return;
    spriteLong->material = nullptr;
    spriteGradient = nullptr;
    spriteLong->sprite = look->tileLongSprite;
}

engine::Ref<engine::Sprite> TileLong::ChangeFill(const Message& message, engine::SpriteRenderer& fill) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    if (!look || !look->tileLongHoldEffectSprite) return nullptr;
    if (auto* gradient = fill.Owner().Get<SpriteGradient>()) engine::Destroy(*gradient);
    fill.material = nullptr;
    fill.color = {};
    fill.sprite = look->tileLongHoldEffectSprite;
    return look->tileLongHoldEffectSprite;
}

void TileLong::Setup(const NotePtr& note, const Place& place) {
    TileBase::Setup(note, place);
    finger.Lift();
    OnHoldStop();
    StopHaptic();
    Owner().SetPosition({startX, startY, Position().z});
    sprite->SetEnabled(false);
    engine::TheTweens().Kill(*spriteLong);
    spriteLong->color.a = 1;
    ShowBody();
    SetFillMasks(0, 0);
    tileType = note->type == NoteDataType::Hold ? Type::HOLD : Type::NORMAL;
    SetSize(place.sizeX, place.sizeY);
    const float length = note->durationScaleApplied * cameraSpeed / currentScale;
    contentSize = {tileSizeX, length};
    SetLengthSpriteLong(length);
    if (scoreBonus) scoreBonus->ResetMe(true);
    if (!endHitEffect) return;
    endHitEffect->SetPosition({endHitEffect->Position().x, GetYTop(), 0});
    if (Singleton::FeatureConfig().NewUIXLongNote.IsEnabled()) endHitEffect->SetActive(false);
}

// --- its size

void TileLong::SetSize(float sizeX, float sizeY) {
    TileBase::SetSize(sizeX, sizeY);
    TovHelpers::SetSize(*sprite, sizeX, sizeY);
    TovHelpers::SetSize(*spriteLong, sizeX, sizeY);
    if (!isUsePadding) return;
    const Vec3 padding(paddingTile, 0);
    sprite->Owner().SetLocalScale(sprite->Owner().LocalScale() * padding);
    spriteLong->Owner().SetLocalScale(sprite->Owner().LocalScale() * padding);  // twice, on purpose
}

void TileLong::SetLengthSpriteLong(float length) {
    currentLength = length;
    const float width = spriteLong->Size().x;
    spriteLong->size = {width, length};
    if (auto* touchable = spriteLong->Owner().Get<engine::BoxCollider>()) {
        touchable->SetSize({width, length});
        touchable->SetOffset({touchable->Offset().x, length / 2});
    }
    UpdateColors();
    TileBase::SetLengthSpriteLong(length);
}

void TileLong::SetNewLength(float length) {
    contentSize.y = length;
    SetLengthSpriteLong(length);
}

TileBase::Vec2 TileLong::GetSizeRender() const { return spriteLong->Size(); }

bool TileLong::IsTouchableAreaOutOfScreen(float bottomY) const {
    return Position().y + std::min(sprite->WorldBounds().Size().y, currentLength) < bottomY;
}

// --- held

void TileLong::OnHit(const engine::PointerEvent& event) {
    if (event.current.object == &spriteLong->Owner()) LogV2::Log("Hit spriteLong: " + spriteLong->Owner().name);
    TileBase::OnHit(event);
}

void TileLong::Hit(Vec3 worldPosition) {
    TileBase::Hit(worldPosition);
    StartTicks();
}

void TileLong::OnFrame() {
    if (finger.IsDown()) FollowFinger(finger.SteadyPlace());
}

void TileLong::FollowFinger(Vec3) {}

void TileLong::DoHitEffect(Vec3 worldPosition) {
    spriteLong->color.a = kHitAlpha;
    TileBase::DoHitEffect(worldPosition);
}

void TileLong::StartHaptic() {
    if (ConfigManager::Instance().UseLongNoteHaptic()) HeldTile::StartHaptic();
}

// --- looks

// Its usual ones, or for a note to hold those that remote configuration has.
void TileLong::UpdateColors() const {
    if (!spriteGradient) return;
    spriteGradient->Refresh(SpriteGradient::DEFAULT);
    const auto* usual = spriteGradient->GeInfoColorByName(SpriteGradient::DEFAULT);
    if (usual && holdLayer) holdLayer->color = usual->holdColor;
    if (tileType != Type::HOLD) return;
    const TileConfig config = TileConfig::Current();
    const TileConfigItem* holder = config.enable ? config.GetHolderConfig() : nullptr;
    if (!holder || holder->Colors().empty()) return;
    spriteGradient->SetColors(holder->Colors());
    spriteGradient->Refresh("holder");
    if (holdLayer) holdLayer->color = holder->HoldColor();
}

void TileLong::LoseEffect() { blinking_ = BlinkThreeTimes(*spriteLong); }

bool TileLong::ShowsFever() const { return !ignoreFeverMess && feverSprite && feverSprite->Enabled(); }

void TileLong::ShowBody() {
    const bool fever = ShowsFever();
    spriteLong->SetEnabled(!fever);
    for (const auto& blink : blinks) blink->color = fever ? blinkColor : engine::Color();
}

void TileLong::SetFillMasks(float feverPart, float holdPart) const {
    if (gradientFever) gradientFever->SetPercentage(feverPart);
    if (gradientHold) gradientHold->SetPercentage(holdPart);
}

void TileLong::FadeHeldPart(float filled, float ahead, float height) const {
    constexpr float PERCENT_FEVER = 0.295f;  // of the light, how much fades
    constexpr float SIZEY_FOR_FEVER = 15;    // beyond this length the fading lags behind the finger
    if (!ShowsFever()) return;
    const float held = filled - ahead;
    const float lag = std::max(0.0f, filled / SIZEY_FOR_FEVER - 1) * ahead;
    SetFillMasks((held - lag) / height, held / filled * PERCENT_FEVER);
}

void TileLong::OnFeverModeActivate(const Message& message) {
    TileBase::OnFeverModeActivate(message);
    ShowBody();
}

}  // namespace game
