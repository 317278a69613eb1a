#include "game/session/losing/FreeReviveTile.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Canvas.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr const char* PREFS_KEY = "first_free_revive_show";
constexpr int kCanvasOrder = 26;

}  // namespace

bool FreeReviveTile::IsClaimed() { return engine::ThePreferences().Int(PREFS_KEY) == 1; }

void FreeReviveTile::Show() {
    if (IsClaimed()) return;
    GlobalService::Instance().isBlockOnFreeRevive = true;
    const GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!PlayerDataService::Instance().IsTutorialDone() || !core) return;
    targetTile_ = GamePlayLoseLogic::Instance().GetLowestTile();
    if (!targetTile_) return;

    Owner().SetActive(true);
    Owner().SetPosition({core->GetXByLane(GamePlayLoseLogic::LaneToCover(*targetTile_)),
                         core->perfectLine->Position().y - core->tileSizeY / 2, -1});
    TovHelpers::SetSize(*tileSprite, core->tileSizeX, core->tileSizeY);
    canvas->camera = core->cam;
    canvas->sortingOrder = kCanvasOrder;
}

void FreeReviveTile::OnPointerDown(const engine::PointerEvent&) {
    Claim();
    if (targetTile_) targetTile_->Hit(Owner().Position());
}

void FreeReviveTile::Claim() {
    GlobalService::Instance().isBlockOnFreeRevive = false;
    Owner().SetActive(false);
    engine::ThePreferences().SetInt(PREFS_KEY, 1);
    engine::ThePreferences().Save();
}

}  // namespace game
