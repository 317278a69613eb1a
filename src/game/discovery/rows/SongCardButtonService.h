#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/songlists/card/ISongCard.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class ButtonPlaySongCard;
class DefaultButtonPlaySongCard;

// The one set of play buttons of the discovery screen. It moves to whichever card plays its preview.
class SongCardButtonService : public engine::Component {
public:
    using Card = ISongCard<ConfigSongDataItem>;
    enum class ButtonLayoutType : bool { Vertical, Horizontal };

    engine::Ref<DefaultButtonPlaySongCard> _defaultPlayButton;
    engine::Ref<ButtonPlaySongCard> _coinPlayButton;
    float _spacing = 10;

    void AttachTo(Card& card, ButtonLayoutType layout, float scale = 1);  // at the card's GetTransform
    void RefreshView(const Card& card);                                   // if it is attached to that one
    void Detach(const Card& card);                                        // if it is attached to that one
    void ForceDetach();
    void PlayUnlockAnimation(engine::Delegate<void()> onComplete);

    // Shows a card's play button, and its coin button while its song is for sale.
    static void SetUpButtons(Card& card, DefaultButtonPlaySongCard* play, ButtonPlaySongCard* coins);

    DESCRIBED(SongCardButtonService, _defaultPlayButton, _coinPlayButton, _spacing)

private:
    void OnCreated() override;
    void UpdateButtonLayout();

    engine::Ref<Card> card_;
    engine::Ref<engine::Entity> originalParent_;
    ButtonLayoutType layout_ = ButtonLayoutType::Vertical;
};

}  // namespace game
