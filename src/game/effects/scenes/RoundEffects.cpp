#include "game/effects/scenes/RoundEffects.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "engine/sound/Clip.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/effects/combo/EffectFever.h"
#include "game/effects/scenes/EffectSongEnd.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeServices.h"
#include "game/tiles/held/SlideTile.h"
#include "game/tiles/held/TileDragBase.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr int kStars = 3;

bool IsInTest(std::string_view name) { return AbtestController::Instance().GetOptionAb(name) >= 0; }

engine::Vec3 HintPlace(const TileBase& tile) {
    float rise = 0;
    if (dynamic_cast<const SlideTile*>(&tile)) rise = 1;
    else if (dynamic_cast<const TileDragBase*>(&tile)) rise = GamePlayCore::Instance().tileSizeY / 2;
    else if (tile.sprite) rise = tile.sprite->WorldBounds().Size().y / 2;
    const float y = tile.Position().y + rise;
    return {tile.GetPosXByY(y), y, 0};
}

}  // namespace

void ReachPointEffect::HideAll() {
    for (engine::Tween& pending : std::exchange(_showEffectTweens, {})) pending.Kill();
    ShowOnly(_stars, -1);
    ShowOnly(_crowns, -1);
}

void ReachPointEffect::Show(int point) {
    if (IsInTest("AB_ANIM_STAR_CROWN_3D")) return;
    HideAll();
    const int count = point > kStars ? point - kStars : point;
    float index = 0;
    for (const auto& mark : point > kStars ? _crowns : _stars) {
        if (index >= static_cast<float>(count)) break;
        mark->SetLocalPosition({(index - static_cast<float>(count - 1) / 2) * _range, 0, 0});
        _showEffectTweens.push_back(engine::After(_delayPhase * index++, {*mark, [mark] { mark->SetActive(true); }}));
    }
}

void EffectGamePlayController::Construct(CosmeticController* cosmeticController, SignalBus* signalBus) {
    _cosmeticController = cosmeticController;
    _signalBus = signalBus;
}

void EffectGamePlayController::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(MessageBusType::ActionPhaseBG, {this, &EffectGamePlayController::OnStarChange});
    Listen(core, core.OnReadyToPlay, {*this, [this] { _star = 0; }});  // a song begun anew is celebrated anew
}

void EffectGamePlayController::OnStarChange(const Message& message) {
    const int count = message.data.Or(0);
    if (GamePlayCore::Instance().IsSkipping || std::exchange(_star, count) == count) return;
    if (GlobalService::Instance().IsChallengeMode() || count < 1) return;
    if (_stateUnlockEndlessMode) _stateUnlockEndlessMode->SetState(0);
    if (count == kStars) FinishSong();
    if (_reachPointEffect) _reachPointEffect->Show(count);
    AudioEffectManager::Instance().PlayStarCrownShow();
}

void EffectGamePlayController::FinishSong() const {
    const int state = TheCounter().GetTextStateWhenFinishSong();
    if (Singleton::FeatureConfig().SongEndEffect.IsEnabled()) {
        if (_effectSongEnd) _effectSongEnd->ShowEffect(state);
        else if (_signalBus) _signalBus->Fire(SongEndEffectSignal{false});
        return;
    }
    if (_endless) {
        if (_stateUnlockEndlessMode) _stateUnlockEndlessMode->SetState(state);
        game::Show(_endless, true);
        Replay(_endless);
    }
    const auto* sounds = _cosmeticController ? _cosmeticController->Sounds() : nullptr;
    AudioEffectManager::Instance().PlaySongFinishSound(sounds ? sounds->GetSongFinishSound() : nullptr, 1);
}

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
    if (isTutorialDone ? Singleton::FeatureConfig().ReviveConfig.IsEnabled() : IsInTest("AB_TUT_IMPROVEMENT"))
        return ShowHints({});
    const GamePlayCore& core = GamePlayCore::Instance();
    const auto next = std::ranges::find_if(core.activeTiles, [](const auto& tile) {
        const NoteDataType kind = tile->noteData->type;
        return kind <= NoteDataType::All_Lane_Flick && (!tile->isHit || dynamic_cast<SlideTile*>(tile.Get()));
    });
    const float line = core.perfectLine->Position().y;
    const bool isOnSlide = next != core.activeTiles.end() && (*next)->isHit && line < (*next)->GetYTop();
    if (isOnSlide) ShowHints({{(*next)->GetPosXByY(line), line, 0}});
    else ShowEffectTouch(true);
}

void EffectTouchStart::OnRewardedRevive(const Message&) {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (core.tutorialObj && core.tutorialObj->Active()) return;
    const auto& revive = Singleton::FeatureConfig().ReviveConfig;
    ShowEffectTouch(!(revive.IsEnabled() && revive.Config().IsRewindAnimation));
}

}  // namespace game
