/*
 * Scrolls the parent of the notes to the left at the gameplay speed, so that a note placed at its
 * time multiplied by the speed meets the perfect point when it is due. Speed and delay are read
 * once, on the first frame.
 */
#include "game/safemode/merrowin/notes/MerrowinNoteParent.h"

#include "engine/motion/Curve.h"
#include "engine/time/Clock.h"
#include "game/safemode/kit/play/SafeModeGameplayCore.h"
#include "game/safemode/merrowin/MerrowinGameManager.h"

namespace game::merrowin {

void MerrowinNoteParent::OnFirstFrame() {
    coreInstance = safemode::SafeModeGameplayCore::Instance();
    gameManager = MerrowinGameManager::Instance();
    perfectPostionX = gameManager->PerfectUpPosition().x;
    speed = gameManager->SpeedGameplay;
    delayTime = coreInstance->StartDelay();
    // With the point at -5, speed 4 and delay 3 it starts at 7 and is due at -5 when the song
    // begins.
    startPositionX = perfectPostionX + speed * delayTime;
    const engine::Vec3 here = Owner().Position();
    currentPosition = targetPosition = {startPositionX, here.y, here.z};
    Owner().SetPosition(currentPosition);
}

void MerrowinNoteParent::OnFrame() {
    // Before the song sounds the game's time counts, which meets that of the song when it starts.
    const float time = coreInstance->IsPlaying ? coreInstance->AudioTime + delayTime : coreInstance->GamePlayTime;
    targetPosition.x = startPositionX - time * speed;
    // The smoothed position trails the target a little; velocity carries over from frame to frame.
    currentPosition =
        engine::SmoothDamp(currentPosition, targetPosition, velocity, smoothTime, engine::TheClock().delta);
    Owner().SetPosition(currentPosition);
}

}  // namespace game::merrowin
