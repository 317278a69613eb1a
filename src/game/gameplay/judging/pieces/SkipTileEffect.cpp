/*
 * Runs a timed flight of a camera over tiles that circulate between a pool and the active list.
 * Setup fills the pool and resets the run, and Play starts it, so Setup has to come first. From
 * then on each frame reports progress, lays at most one tile on top of the last, moves the camera
 * up and takes back the tiles left below. Progress is full outroTime before the end; the rest of
 * the run passes without new tiles, and then OnCompleted is raised.
 */
#include "game/gameplay/judging/pieces/SkipTileEffect.h"

#include "engine/base/PerRun.h"
#include "engine/base/math/Random.h"
#include "engine/draw/Camera.h"
#include "engine/time/Clock.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/gameplay/tiles/ITileProvider.h"
#include "game/session/progress/GameplayProgressBar.h"
#include "game/songs/Stars.h"

namespace game {
namespace {

constexpr float kDepth = 10;  // over the play's own camera
engine::PerRun<engine::Ref<SkipTileEffect>> ofScene;

}  // namespace

SkipTileEffect* SkipTileEffect::Instance() { return ofScene->Get(); }
void SkipTileEffect::OnCreated() { *ofScene = this; }
void SkipTileEffect::OnFirstFrame() {
    // Play may have come before the first frame, and its particles must then stay on.
    if (particleEffect && !isPlaying) particleEffect->SetActive(false);
}

void SkipTileEffect::Setup(const Run& run, ITileProvider& provider) {
    run_ = run;
    timer = 0;
    isPlaying = false;
    lastTile = nullptr;
    effectCamera->Owner().SetLocalPosition(engine::Vec3(0));
    effectCamera->depth = kDepth;
    // Tiles still out from an earlier run return first, so that the counts below cover all of
    // them.
    for (const auto& tile : std::exchange(activeTiles, {})) poolTiles.push_back(tile);
    while (std::ssize(poolTiles) > poolCount) {
        engine::Destroy(poolTiles.back()->Owner());
        poolTiles.pop_back();
    }
    while (std::ssize(poolTiles) < poolCount) {
        int count = 0;
        const Tiles made = provider.GetTileByType(NoteDataType::Single, 0, count);
        // The provider may have nothing to give; the pool then stays smaller, and OnFrame places
        // no tile while it is empty.
        if (made.empty()) break;
        made[0]->Owner().SetParent(tilesParent.Get());
        poolTiles.push_back(made[0]);
    }
    for (const auto& tile : poolTiles) tile->Owner().SetActive(false);
}

void SkipTileEffect::Play() {
    isPlaying = true;
    if (scoreInGame) scoreInGame->UpdateScore(0, run_.score, run_.duration - outroTime);
    if (particleEffect) particleEffect->SetActive(true);
}

void SkipTileEffect::OnFrame() {
    if (!isPlaying) return;
    // Tested before the timer moves, so completion comes a frame after the one that reached the
    // end. isPlaying is cleared first, which lets a listener start another run from OnCompleted.
    if (timer >= run_.duration) {
        isPlaying = false;
        return OnCompleted();
    }
    const float delta = engine::TheClock().delta;
    timer += delta;
    // With a duration of 30 and an outro of 2, progress is 0.5 after 14 seconds and stays at 1
    // from 28 on.
    const float progress = std::min(1.0f, timer / (run_.duration - outroTime));
    OnUpdate(progress);
    // The bar ends at the run's share of kStars, not necessarily full.
    if (starCrownBar) starCrownBar->UpdateProgress(progress * static_cast<float>(run_.star) / kStars, false);
    const bool isOutro = timer > run_.duration - outroTime;
    if (particleEffect && isOutro) particleEffect->SetActive(false);
    if (!isOutro && !poolTiles.empty()) PlaceTile();
    engine::Entity& camera = effectCamera->Owner();
    camera.SetPosition(camera.Position() + engine::Vec3(0, run_.speed * delta, 0));
    DropTiles();
}

void SkipTileEffect::PlaceTile() {
    const GamePlayCore& core = GamePlayCore::Instance();
    // Needs a pool that is not empty, which OnFrame checks. Tiles leave at the front and return at
    // the back, so the one that has rested longest is used next.
    TileBase& tile = *poolTiles.front();
    poolTiles.erase(poolTiles.begin());
    previousLane = GetLaneForTile(previousLane);
    const float halfWidth = effectCamera->orthographicSize * effectCamera->Aspect();
    const float left = effectCamera->Owner().Position().x - halfWidth;
    // The middle of the lane: with tiles 2 wide, lane 3 lies 7 to the right of the camera's left
    // edge.
    const float x = left + core.tileSizeX * (static_cast<float>(previousLane) + 0.5f);
    // Each tile begins where the last one ends; the first has none below it and begins half a tile
    // under startPosition.
    const float y =
        lastTile ? lastTile->startY + lastTile->ContentSize().y : startPosition->Position().y - core.tileSizeY / 2;
    tile.Owner().SetActive(true);
    tile.Setup(nullptr, {.startX = x,
                         .startY = y,
                         .sizeX = core.tileSizeX,
                         .sizeY = core.tileSizeY,
                         .cameraSpeed = run_.cameraSpeed,
                         .currentScale = run_.scale,
                         .syncPos = startPosition,
                         .index = tileIndex++});
    activeTiles.push_back(tile);
    lastTile = tile;
}

void SkipTileEffect::DropTiles() {
    const float bottom = effectCamera->Owner().Position().y - effectCamera->orthographicSize;
    // Tiles are stacked upwards in the order of the list, so the front one is the lowest and the
    // first still in sight ends the search.
    while (!activeTiles.empty() && activeTiles.front()->IsTotallyOutOfScreen(bottom)) {
        activeTiles.front()->Owner().SetActive(false);
        poolTiles.push_back(activeTiles.front());
        activeTiles.erase(activeTiles.begin());
    }
}

// From an even lane to an odd one, and back.
int SkipTileEffect::GetLaneForTile(int previous) {
    // The result differs from the previous lane in parity, so no lane follows itself: after lane
    // 2, a half of 0 leads to lane 1 and a half of 2 to lane 3.
    const int half = engine::TheRandom().Int(0, 2) * 2;
    return previous % 2 == 0 ? half + 1 : half;
}

}  // namespace game
