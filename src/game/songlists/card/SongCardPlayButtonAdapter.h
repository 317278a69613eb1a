#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/kit/container/Injected.h"

namespace game {

class ButtonPlaySongCard;
class Container;
class DefaultButtonPlaySongCard;
class SongCardButtonGroupAnimation;
class SongCardUGUI;

// Chooses which play buttons a card shows.
class SongCardPlayButtonAdapter : public engine::Component, public Injected<SongCardPlayButtonAdapter> {
public:
    engine::Ref<DefaultButtonPlaySongCard> _defaultPlayButton;
    engine::Ref<engine::Entity> _buttonContainer;
    engine::Ref<SongCardButtonGroupAnimation> _buttonGroupAnimation;

    void Construct(Container* resolver) { resolver_ = resolver; }
    void UpdatePlayButton(SongCardUGUI& songCard);
    void SetShouldAnimate(bool on);

    DESCRIBED(SongCardPlayButtonAdapter, _defaultPlayButton, _buttonContainer, _buttonGroupAnimation)

private:
    // Created when it is first needed; null while coins are switched off.
    ButtonPlaySongCard* GetCoinPlayButton(SongCardUGUI& songCard);

    Container* resolver_ = nullptr;
    engine::Ref<ButtonPlaySongCard> coinButton_;
};

}  // namespace game
