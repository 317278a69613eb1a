#pragma once
#include "engine/scene/Asset.h"
#include "game/assets/smart/AssetReference.h"

namespace engine {
class Clip;
}

namespace game {

// The short sounds of the game (resources/config/EffectClips.json).
class EffectClips : public engine::Asset {
public:
    using Clip = engine::Ref<engine::Clip>;
    using Clips = std::vector<Clip>;  // chosen by their index

    // --- playing
    Clip missNote, breakNote, tutorialTile, newBestScore, newRecord, effectEndless, starCrownShow;
    Clips starAndCrowEffect;

    // --- menus
    Clips playGameSFX;
    Clip changeTab, pageSliding, scrollSound, demographicClick, demographicUnClick;
    AssetReference unlockSongSoundRef;

    // --- rewards
    Clip badge, rubyEffect, levelPopUp, openBox, chestTapEffect, fsProgressionIncreaseSound, effectAddFriend;
    Clip onlineWin, onlineWinResult, onlineDeath;
    Clips chestSoundEffect, listChestOpenSongPackReward;

    // --- the result's stage
    Clip scoreCount, actionPhaseBackgroundIdle, actionPhaseHandHint, actionPhaseScoreCounter, actionPhaseSongDiscReveal;
    Clip actionPhaseExplosionBuildup, actionPhaseExplosionExplode;
    Clips actionPhaseStarsCrowns;

    DESCRIBED(EffectClips, missNote, breakNote, tutorialTile, newBestScore, newRecord, effectEndless, starCrownShow,
              starAndCrowEffect, playGameSFX, changeTab, pageSliding, scrollSound, demographicClick, demographicUnClick,
              unlockSongSoundRef, badge, rubyEffect, levelPopUp, openBox, chestTapEffect, fsProgressionIncreaseSound,
              effectAddFriend, onlineWin, onlineWinResult, onlineDeath, chestSoundEffect, listChestOpenSongPackReward,
              scoreCount, actionPhaseBackgroundIdle, actionPhaseHandHint, actionPhaseScoreCounter,
              actionPhaseSongDiscReveal, actionPhaseExplosionBuildup, actionPhaseExplosionExplode,
              actionPhaseStarsCrowns)
};

}  // namespace game
