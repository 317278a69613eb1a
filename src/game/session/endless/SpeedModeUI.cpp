#include "game/session/endless/SpeedModeUI.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/gameplay/tiles/TileStart.h"
#include "game/themes/CosmeticController.h"
#include "game/themes/TileSet.h"

namespace game {

void SpeedModeUI::OnEnabled() {
    if (outroObject) outroObject->SetActive(false);
    if (bannerObject) bannerObject->SetActive(true);
    if (syncButtonObject) syncButtonObject->SetActive(true);
}

engine::Task<> SpeedModeUI::Show() {
    const auto* cosmetics = engine::TheWorld().FindAny<CosmeticController>();
    const TileSet* tiles = cosmetics ? cosmetics->GetTileSet() : nullptr;
    if (tiles && tiles->tileStart && tiles->tileStart->sprite && tileImg) {
        tileImg->SetSprite(tiles->tileStart->sprite->sprite);
    }
    PlaceOnPerfectLine();
    co_await engine::Seconds(1);
}

void SpeedModeUI::UpdateTimerUI(float currentValue) {
    UIEndlessMode::UpdateTimerUI(currentValue);
    if (timerImg) timerImg->SetFillAmount(std::clamp(currentValue / maxTime_, 0.0f, 1.0f));
}

void SpeedModeUI::Close() {
    if (bannerObject) bannerObject->SetActive(false);
    if (syncButtonObject) syncButtonObject->SetActive(false);
    if (outroObject && timerImg && timerImg->fillAmount > 0) outroObject->SetActive(true);
    Start(Leave());
}

engine::Routine SpeedModeUI::Leave() {
    constexpr double kOutro = 5;
    co_await engine::Seconds(kOutro);
    Owner().SetActive(false);
}

}  // namespace game
