/*
 * Dresses the question in the start tile of the current theme and empties a second image of that
 * tile as the seconds pass. Show() prepares the pictures and places the button, and its wait of
 * one second holds the countdown back. Close() hides the question at once but leaves the entity
 * active for the outro.
 */
#include "game/session/endless/SpeedModeUI.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Button.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/session/GamePlaySceneController.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/themes/TileSet.h"
#include "game/themes/core/ThemeController.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/states/VisualState.h"

namespace game {

void SpeedModeUI::OnEnabled() {
    outroObject->SetActive(false);
    ShowQuestion(true);
}

// The button behind it goes with it: the first tiles of the next round come while the outro is still there.
void SpeedModeUI::ShowQuestion(bool isShown) const {
    bannerObject->SetActive(isShown);
    syncButtonObject->SetActive(isShown);
    if (bgButton) bgButton->Owner().SetActive(isShown);
}

engine::Task<> SpeedModeUI::Show() {
    const GamePlaySceneController& scene = *GamePlayCore::Instance().SceneController();
    visualStateCrown->SetState(scene.songItem->difficulty);
    const TileSet* tiles = scene.GetCurTheme() ? scene.GetCurTheme()->GetTileSet() : nullptr;
    // Any link of this chain may be missing; both images then keep the sprites they have.
    if (tiles && tiles->tileStart && tiles->tileStart->sprite && tiles->tileStart->sprite->sprite) {
        tileImg->SetSprite(tiles->tileStart->sprite->sprite);
        timerImg->SetSprite(tiles->tileStart->sprite->sprite);
    }
    PlaceOnPerfectLine();
    co_await engine::Seconds(1);
}

void SpeedModeUI::UpdateTimerUI(float currentValue) { timerImg->SetFillAmount(PartLeft(currentValue)); }

void SpeedModeUI::Close() {
    ShowQuestion(false);
    // The fill tells how the question ended. When time runs out it has been set to 0 before, and
    // no outro appears; a play press with 2 of 3 seconds left finds about 0.67 and shows it.
    if (timerImg->fillAmount > 0) outroObject->SetActive(true);
    Start(Leave());
}

engine::Routine SpeedModeUI::Leave() {
    constexpr double kOutro = 5;
    co_await engine::Seconds(kOutro);
    // Switched off only now, since the outro would vanish along with its owner.
    Owner().SetActive(false);
}

}  // namespace game
