#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Button;
}

namespace game {

class ISongFilterStrategy;
class SignalBus;
class SongRaceService;
class VisualState;
struct ConfigSongDataItem;

// Plays the next song of a race, for whoever does not want to choose: on the result the one that it suggests, elsewhere
// the first of the list. A video opens a locked one.
class SongRaceStartButton : public Listener, public Injected<SongRaceStartButton> {
public:
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;
    static constexpr const char* AD_UNLOCK_FROM = "SongRaceStartUnlockSongWithVideo";
    static constexpr const char* SONG_FILTER_KEY = "All";
    static constexpr int STATE_PLAY = 0, STATE_PLAY_WITH_ADS = 1;

    engine::Ref<engine::Button> _button;
    engine::Ref<VisualState> _visualState;
    engine::Event<> _onBeforeStartPlaying;

    void Construct(SongRaceService* songRaceService, SignalBus* signalBus);
    DESCRIBED(SongRaceStartButton, _button, _visualState, _onBeforeStartPlaying)

private:
    void OnEnabled() override;
    void Refresh();
    bool IsEventOver() const;
    void OnStartButtonClicked();
    void PlaySong(const SongPtr& song, bool withAds);

    SongPtr GetCurrentSong();
    SongPtr GetResultNextSong() const;
    SongPtr GetSongToPlay();

    SongRaceService* service_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    std::shared_ptr<ISongFilterStrategy> songFilterStrategy_;
};

}  // namespace game
