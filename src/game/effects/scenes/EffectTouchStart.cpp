/*
 * Places touch hints after a revive and hides them again once the player touches a tile, or the
 * play starts or ends. Two events can ask for hints: the core's continuing and the message of a
 * rewarded revive. Both end in ShowHints, which replaces whatever was shown before, so an empty
 * list means none.
 */
#include "game/effects/scenes/EffectTouchStart.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/tiles/held/SlideTile.h"
#include "game/tiles/held/TileDragBase.h"

namespace game {
namespace {

engine::Vec3 HintPlace(const TileBase& tile) {
    // The hint is raised from the tile's position, and x is then taken at the raised height. A
    // dragged tile at y = 10 with a tile size of 4 gets its hint at 12.
    float rise = 0;
    if (dynamic_cast<const SlideTile*>(&tile)) rise = 1;
    else if (dynamic_cast<const TileDragBase*>(&tile)) rise = GamePlayCore::Instance().tileSizeY / 2;
    else if (tile.sprite) rise = tile.sprite->WorldBounds().Size().y / 2;
    const float y = tile.Position().y + rise;
    return {tile.GetPosXByY(y), y, 0};
}

}  // namespace

void EffectTouchStart::OnEnabled() {
    ShowHints({});
    GamePlayCore& core = GamePlayCore::Instance();
    const auto hide = [this](auto&&...) { ShowHints({}); };
    Listen(core, core.OnContinueGame, {this, &EffectTouchStart::OnContinueGame});
    Listen(core, core.OnGameEndClickWrong, {*this, hide});
    Listen(core, core.OnTileHit_PointerDown, {*this, hide});
    Listen(core, core.OnGameStart, {*this, hide});
    Listen(core, core.OnEndGame, {*this, hide});
    Listen(MessageBusType::RewardForContinueGame, {this, &EffectTouchStart::OnRewardedRevive});
}

void EffectTouchStart::ShowHints(const std::vector<engine::Vec3>& listPos) const {
    for (std::size_t i = 0; i < listEffectTouch.size(); ++i) {
        // Hidden first, so that a hint still running starts afresh at its new place. Positions
        // beyond the number of hints are dropped: three positions with two hints show the first
        // two.
        Show(listEffectTouch[i], false);
        if (i >= listPos.size()) continue;
        listEffectTouch[i]->Owner().SetPosition(listPos[i]);
        ShowAndPlay(listEffectTouch[i]);
    }
}

void EffectTouchStart::ShowEffectTouch(bool isPlay) {
    std::vector<engine::Vec3> listPos;
    if (isPlay) {
        for (const auto& tile : GamePlayLoseLogic::Instance().GetDualLowestTile()) listPos.push_back(HintPlace(*tile));
    }
    ShowHints(listPos);
}

void EffectTouchStart::OnContinueGame() {
    const bool isTutorialDone = PlayerDataService::Instance().IsTutorialDone();
    // After the tutorial the revive feature decides, before it the experiment; where the one that
    // applies is on, no hints are shown from here.
    if (isTutorialDone ? Singleton::FeatureConfig().ReviveConfig.IsEnabled()
                       : AbtestController::Instance().IsIn("AB_TUT_IMPROVEMENT"))
        return ShowHints({});
    const GamePlayCore& core = GamePlayCore::Instance();
    // Finds the first active tile still to be played. A slide counts even when it has been hit,
    // since it may still be held; kinds after All_Lane_Flick are passed over.
    const auto next = std::ranges::find_if(core.activeTiles, [](const auto& tile) {
        const NoteDataType kind = tile->noteData->type;
        return kind <= NoteDataType::All_Lane_Flick && (!tile->isHit || dynamic_cast<SlideTile*>(tile.Get()));
    });
    const float line = core.perfectLine->Position().y;
    // A slide that was hit and still reaches above the line is taken up again at the line itself:
    // with the line at -3 and the slide's top at 2, the hint stands at -3. Otherwise the lowest
    // tiles get the hints.
    const bool isOnSlide = next != core.activeTiles.end() && (*next)->isHit && line < (*next)->GetYTop();
    if (isOnSlide) ShowHints({{(*next)->GetPosXByY(line), line, 0}});
    else ShowEffectTouch(true);
}

void EffectTouchStart::OnRewardedRevive(const Message&) {
    const GamePlayCore& core = GamePlayCore::Instance();
    // While the tutorial object is active the hints are left as they are.
    if (core.tutorialObj && core.tutorialObj->Active()) return;
    const auto& revive = Singleton::FeatureConfig().ReviveConfig;
    // With the rewind animation on, this hides the hints instead of showing them.
    ShowEffectTouch(!(revive.IsEnabled() && revive.Config().IsRewindAnimation));
}

}  // namespace game
