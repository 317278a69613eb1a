#pragma once
#include "game/discovery/rows/SmallSongCard.h"

namespace game {

class ButtonPlaySongCard;
class DefaultButtonPlaySongCard;

// A card of the song of the day: its buttons are its own, and always there.
class SOTDCard : public SmallSongCard {
public:
    engine::Ref<DefaultButtonPlaySongCard> _localPlayButton;
    engine::Ref<ButtonPlaySongCard> _localCoinButton;

    void PlayUnlockAnimation(engine::Delegate<void()> onComplete) override;
    DESCRIBED(SOTDCard, _localPlayButton, _localCoinButton)

private:
    void ShowButtons(bool) override;
};

}  // namespace game
