#pragma once
#include "game/kit/container/Injected.h"
#include "game/liveops/songrace/SongRaceAnalytics.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class RectBox;
}

namespace game {

class SongRaceService;

// Two crafts on a card sway towards each other and back, for ever.
void SwayCrafts(const engine::Ref<engine::RectBox>& one, const engine::Ref<engine::RectBox>& other, float seconds);

// The card in the song lists that invites to a race.
class SongRaceBanner : public ItemInSongList, public Injected<SongRaceBanner> {
public:
    engine::Ref<engine::Button> _buttonPlay;
    engine::Ref<engine::RectBox> _character1, _character2;
    float _animationDuration = 1;

    void Construct(ISongRaceManager* songRaceManager, SongRaceService* songRaceService) {
        service_ = songRaceService;
        analytics_ = SongRaceAnalytics(songRaceManager);
    }
    void OnClickButtonCard() override { OnClickButtonPlay(); }
    void OnClickButtonPlay();
    DESCRIBED(SongRaceBanner, _buttonPlay, _character1, _character2, _animationDuration)

private:
    void OnCreated() override;
    void OnFirstFrame() override;

    SongRaceService* service_ = nullptr;
    SongRaceAnalytics analytics_;
};

}  // namespace game
