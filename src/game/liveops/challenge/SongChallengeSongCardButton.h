#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/container/Injected.h"
#include "game/songlists/card/SongCardButtons.h"
#include "game/songlists/card/SongCardUGUI.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The templates that the challenge puts into screens of others.
struct SongChallengeAssetConfig {
    engine::Ref<engine::Entity> SongCardButtonPrefab, StarProgressBarUI;
    DESCRIBED(SongChallengeAssetConfig, SongCardButtonPrefab, StarProgressBarUI)
};

// The only button of a song's card in the challenge: it plays, or tells how many stars are lacking.
class SongChallengeSongCardButton : public SongCardButton, public Injected<SongChallengeSongCardButton> {
public:
    engine::Ref<engine::Label> _starLockAmount;

    // Turns a card whose song is set into one of the challenge. It stays one.
    static void SetupSongcardVisual(SongCardUGUI& card, Container& scope);
    void Construct(Container* scope) { scope_ = scope; }
    void SetUpStateData(int state, const engine::Any& stateData) override;  // stateData: how many stars open the song
    DESCRIBED(SongChallengeSongCardButton, _starLockAmount)

private:
    void ShowStarsLacking() const;
    Container* scope_ = nullptr;
    int starLockCount_ = 0;
};

}  // namespace game
