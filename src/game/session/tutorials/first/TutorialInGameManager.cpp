#include "game/session/tutorials/first/TutorialInGameManager.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/session/tutorials/first/TileTutorial.h"
#include "game/ui/TovHelpers.h"

namespace game {
void TutorialInGameManager::SetupTutorial() {
    Owner().SetActive(true);
    TileTutorial::OnTutorialHit() -= {this, &TutorialInGameManager::OnHit};
    TileTutorial::OnTutorialHit() += {this, &TutorialInGameManager::OnHit};
    Start(Begin());
}

void TutorialInGameManager::OnDisabled() { TileTutorial::OnTutorialHit() -= {this, &TutorialInGameManager::OnHit}; }

engine::Routine TutorialInGameManager::Begin() {
    co_await engine::Seconds(0.5);
    const GamePlayCore& core = GamePlayCore::Instance();
    tileTur->Setup();
    tapArea->Owner().SetActive(true);
    TovHelpers::SetSize(*tapArea, core.tileSizeX, core.tileSizeY);
    const engine::Vec3 onLine{core.GetXByLane(0), core.perfectLine->Position().y, 0};
    tapArea->Owner().SetPosition(onLine - engine::Vec3(0, core.tileSizeY / 2, 0));
    arrow->SetPosition(onLine + engine::Vec3(core.tileSizeX * 0.7f, core.tileSizeY / 4, 0));
    anim->SetTrigger("phase1");
    co_await engine::Seconds(1);
    arrow->SetActive(true);
    tileTur->Fall();
}

void TutorialInGameManager::OnHit(float y) {
    const GamePlayCore& core = GamePlayCore::Instance();
    hitStatus = core.Judge(std::abs(y - core.perfectLine->Position().y));
    const bool isPerfect = hitStatus == HitPrecision::PERFECT;
    if (isPerfect) tileTur->isloop = false;
    au->SetClip(clips.at(isPerfect ? 1 : 0));
    au->Play();
    if (isPerfect && GlobalService::IsNewUser()) AnalyticsHelper::LogAnalyticDic("FN Tutorial_tap_successfully", {});
    anim->SetTrigger("phaseHide");
}

void TutorialInGameManager::ChangeHint() {
    const std::size_t state = hitStatus == HitPrecision::PERFECT ? 3 : hitStatus == HitPrecision::GREAT ? 2 : 1;
    tileHuman->SetSprite(stateSprite.at(state));
    for (std::size_t i = 0; i < stateObj.size(); ++i) stateObj[i]->SetActive(i == state);
    if (hitStatus == HitPrecision::PERFECT) Start(End());
}

engine::Routine TutorialInGameManager::End() {
    co_await engine::Seconds(1.5);
    for (engine::Entity* part : {&tapArea->Owner(), &tileTur->Owner(), &tileHuman->Owner(), arrow.Get()}) {
        part->SetActive(false);
    }
    GamePlayCore::Instance().StartGame();
}

}  // namespace game
