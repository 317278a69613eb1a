#include "game/songlists/card/ButtonPlaySongCard.h"

#include "game/songlists/card/ButtonSongCardAnimation.h"

namespace game {

bool ButtonPlaySongCard::ShouldAnimate() const { return _buttonAnimation && _buttonAnimation->ShouldAnimate; }

void ButtonPlaySongCard::SetShouldAnimate(bool on) {
    if (_buttonAnimation) _buttonAnimation->ShouldAnimate = on;
}

}  // namespace game
