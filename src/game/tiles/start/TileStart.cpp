/*
 * Starts a round on a click, or calls the unlock delegate while the tile previews a locked theme.
 * ShowAtLane activates, sizes and places the tile and subscribes it to the core's OnGameStart;
 * that event later hides the tile, drops the subscription and raises the shared hidden event. The
 * visible flag and both events belong to all start tiles together, so a Reset on one lets clicks
 * on the others through as well. SwitchStateTile brings the effect, badge and unlock label in line
 * with the preview flag and has to follow a change of it.
 */
#include "game/tiles/start/TileStart.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Assets.h"
#include "engine/sound/Clip.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/SpriteFades.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/themes/core/ThemeServices.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/EffectPlayer.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/ScreenCover.h"

namespace game {
namespace {

struct Shared {
    bool isVisible = false;  // one is up and can start a round
    engine::Event<> hidden;
    engine::Event<int, int> fromCheckPoint;
};
engine::PerRun<Shared> shared;

}  // namespace

engine::Event<>& TileStart::onStartNormal() { return shared->hidden; }
engine::Event<int, int>& TileStart::onStartInCheckPoint() { return shared->fromCheckPoint; }

void TileStart::OnEnabled() {
    sprite->color.a = 1;
    if (ConfigABThemeSelection::RunSelectionThemeV2())
        Listen(MessageBusType::UnlockSelectionThemeV2, {this, &TileStart::UnlockSelectionThemeV2});
    if (Singleton::GameConfigManager().IsDevMode())
        Listen(MessageBusType::CreativeThemeChange, {this, &TileStart::OnCreativeThemeChange});
    // The search runs only while no label is known, so enabling the tile again does not repeat it.
    if (!textStart && UI) FindTexts();
    if (textStart) textStart->Owner().SetActive(false);
}

void TileStart::FindTexts() {
    textStart = UI->Owner().GetBelow<engine::Label>(engine::Inactive::Include);
    if (!textStart || textUnlock) return;
    // Made from the start label so that both share font and place; a tile that brings its own
    // unlock label returned above.
    textUnlock = engine::Copy(textStart->Owner(), &UI->Owner()).Get<engine::Label>();
    textUnlock->Owner().name = "lbUnlock";
    textUnlock->text = LocalizationData::Get("596");
    SwitchStateTile();
}

void TileStart::OnFirstFrame() {
    SwitchStateTile();
    LoadAdIcon();
}

void TileStart::LoadAdIcon() const {
    if (!UI || !ConfigManager::Instance().GameConfigsFrb().IconPlayAdsWithoutAdsLabel) return;
    // Inactive ones are searched too, because the badge may be hidden at this point.
    engine::Image* icon = UI->Owner().GetBelow<engine::Image>(engine::Inactive::Include);
    if (icon) icon->sprite = engine::TheAssets().Load<engine::Sprite>("pictures/themes/plain/unlock");
}

void TileStart::WatchAdsSelectionThemeV2() {
    const std::string theme = engine::ToLower(selectionThemeV2Data.name);
    AdHelper::WatchAdsSelectionThemeV2(theme, "theme", theme);
}

void TileStart::UnlockSelectionThemeV2(const Message& message) {
    const auto theme = message.data.Or<std::string>("");
    // The message goes to every listening tile, so each one checks the name, in any case of
    // letters, and ignores an empty one.
    if (theme.empty() || !engine::SameInAnyCase(theme, selectionThemeV2Data.name)) return;
    selectionThemeV2Data.type = TypeSelectionThemeV2Data::DEFAULT;
    UpdateUIThemeSelectionV2();
}

void TileStart::OnCreativeThemeChange(const Message& message) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    if (!look || !look->tileStartSprite) return;
    sprite->sprite = look->tileStartSprite;
    // The new picture may have other dimensions, so it is fitted to the tile again.
    TovHelpers::SetSize(*sprite, GamePlayCore::Instance().tileSizeX, GamePlayCore::Instance().tileSizeY);
}

void TileStart::OnDisabled() {
    if (SprStart) engine::TheTweens().Kill(*SprStart);
    StopListening();
}

void TileStart::SwitchStateTile() {
    // The idle effect invites a tap that starts a round, so a preview tile does not play it.
    if (!bIsTileForPreviewUnlock && shared->isVisible && _idleFx) _idleFx->Play();
    if (!adsGo) return;
    adsGo->SetActive(bIsTileForPreviewUnlock);
    if (textUnlock) textUnlock->Owner().SetActive(bIsTileForPreviewUnlock);
}

void TileStart::InitIdleFx(EffectPlayer& effect) {
    // This is the group that ToggleInteractableState fades; without it only the sprite changes
    // there.
    if (UI) _canvasGroup = UI->Owner().GetOrAdd<engine::CanvasGroup>();
    if (textStart) textStart->Owner().SetActive(false);
    if (_bottomDotGameObject) _bottomDotGameObject->SetActive(false);
    _idleFx = effect;
    effect.Owner().SetParent(&Owner());
    effect.Owner().SetLocalPosition({0, 2.5f, 0});
}

void TileStart::Reset() {
    // Set before the tile is shown, as SwitchStateTile reads it to decide about the idle effect.
    shared->isVisible = true;
    ShowAtLane(2);
    if (_idleFx) _idleFx->Play();
}

void TileStart::ShowAtLane(int newLane) {
    GamePlayCore& core = GamePlayCore::Instance();
    Owner().SetActive(true);
    // Removed before it is added, so showing the tile twice still leaves a single subscription.
    core.OnGameStart -= {this, &TileStart::OnGameStart};
    core.OnGameStart += {this, &TileStart::OnGameStart};
    TovHelpers::SetSize(*sprite, core.tileSizeX, core.tileSizeY);
    // Copied only after SetSize has given the sprite its new scale.
    if (tileGlossIceRenderer) tileGlossIceRenderer->Owner().SetLocalScale(sprite->Owner().LocalScale());
    // Comes after the sizing, since PlaceOfLine depends on the sprite's height.
    SetLane(newLane);
}

void TileStart::SetLane(int newLane) {
    constexpr float kPumpkinStem = 0.5f;
    lane = newLane;
    const bool raised = ThemeShop::themeSelected() == "HALLOWEEN";
    Owner().SetPosition({GamePlayCore::Instance().GetXByLane(lane), PlaceOfLine() + (raised ? kPumpkinStem : 0), 0});
}

float TileStart::PlaceOfLine() const {
    // With the line at -3 and a sprite 2 high, the tile stands at -4.
    return GamePlayCore::Instance().perfectLine->Position().y - sprite->WorldBounds().Size().y / 2;
}

void TileStart::ShowRandomLane() {
    LogV2::Log("ShowRandomLane: " + Owner().name);
    ShowAtLane(engine::TheRandom().Int(0, GamePlayCore::MAX_LANE));
}

void TileStart::ToggleInteractableState(bool on) {
    if (shared->isVisible) return;
    shared->isVisible = on;
    constexpr double kFade = 0.3;
    const float alpha = on ? 1 : 0;
    FadeTo(*sprite, alpha, kFade);
    if (!_canvasGroup) return;
    // Held by value, because the tween goes on after this method has returned.
    const engine::Ref<engine::CanvasGroup> group = _canvasGroup;
    engine::TweenOf<float>(
        *group, [group] { return group->alpha; }, [group](const float& a) { group->alpha = a; }, alpha, kFade)
        .OnComplete({*group, [group, on] { group->interactable = group->blocksTouches = on; }});
}

void TileStart::OnPointerClick(const engine::PointerEvent&) {
    if (bIsTileForPreviewUnlock) {
        if (OnTapUnlockTheme) OnTapUnlockTheme();
        return;
    }
    if (IsCoveredBy({Cover::ComingPopup})) return;  // a lesson that is about to open would lie over the song
    GamePlayCore& core = GamePlayCore::Instance();
    // The flag is tested first, so a hidden tile never asks the core to start. If the core
    // refuses, the count, the haptics and the sound below are all skipped.
    if (!shared->isVisible || !core.StartGame()) return;
    if (AbtestController::Instance().GetOptionAb("AB_GAMEPLAY_SHIELD_V2") >= 0) core.noteStartClicked = true;
    GlobalService::SetCountSongStart(GlobalService::CountSongStart() + 1);
    HapticFeedbackController::Instance().TileHaptic();
    PlayAfterClickFX();
}

void TileStart::PlayAfterClickFX() {
    const auto* theme = engine::TheWorld().FindAny<IThemeSFXProvider>();
    AudioEffectManager::Instance().PlayStartBtnSound(theme ? theme->GetStartBtnSound() : nullptr);
}

void TileStart::OnGameStart(int) {
    // Listeners of the hidden event run inside this call, while isVisible is still true.
    Hide();
    shared->isVisible = false;
}

void TileStart::Hide() {
    GamePlayCore::Instance().OnGameStart -= {this, &TileStart::OnGameStart};
    Owner().SetActive(false);
    shared->hidden();
}

void TileStart::InitForUnlockTheme(engine::Delegate<void()> unlock, const engine::Entity* badge) {
    OnTapUnlockTheme = std::move(unlock);
    bIsTileForPreviewUnlock = true;
    // Copied once at most: a tile with its own badge, or one from an earlier call, keeps it. The
    // copy goes under the canvas if there is one, otherwise under the tile itself.
    if (!adsGo && badge) {
        adsGo = engine::Copy(*badge, UI ? &UI->Owner() : &Owner());
        adsGo->SetLocalPosition({0, 1.4f, 0});
        adsGo->SetLocalScale({1, 1, 0});
    }
    SwitchStateTile();
}

void TileStart::HideAdsStateUnlock() {
    bIsTileForPreviewUnlock = false;
    SwitchStateTile();
}

void TileStart::UpdateUIThemeSelectionV2() const {
    if (!stateTypeSelectionTheme || !ConfigABThemeSelection::RunSelectionThemeV2()) return;
    // Other types leave the label in the state it has; UnlockSelectionThemeV2 sets DEFAULT before
    // it calls this.
    if (selectionThemeV2Data.type == TypeSelectionThemeV2Data::DEFAULT) stateTypeSelectionTheme->SetState(0);
}

void TileStart::SetCam(engine::Camera& camera) {
    if (UI) UI->camera = camera;
}

void TileStart::SetTextColor(engine::Color color) {
    if (!textStart) return;
    textStart->color = color;
    // Each channel is mirrored, so a text of 0.2, 0.5, 1 gets an outline of 0.8, 0.5, 0, opaque
    // whatever the text's own alpha is.
    textStart->outline.color = {1 - color.r, 1 - color.g, 1 - color.b, 1};
}

}  // namespace game
