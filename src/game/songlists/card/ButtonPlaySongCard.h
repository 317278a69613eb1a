#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Component.h"
#include "game/songlists/card/ISongCard.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Button;
}  // namespace engine

namespace game {

class ButtonSongCardAnimation;

// A button that starts or buys the song of its card.
class ButtonPlaySongCard : public engine::Component {
public:
    engine::Ref<engine::Button> _button;
    engine::Ref<ButtonSongCardAnimation> _buttonAnimation;
    engine::Event<> OnClickPlayButton;  // raised after the card has done its own part

    virtual void SetUp(ISongCard<ConfigSongDataItem>& songCard) { _songCard = songCard; }
    bool ShouldAnimate() const;
    void SetShouldAnimate(bool on);
    DESCRIBED(ButtonPlaySongCard, _button, _buttonAnimation)

protected:
    engine::Ref<ISongCard<ConfigSongDataItem>> _songCard;
};

}  // namespace game
