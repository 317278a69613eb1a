#pragma once
#include "engine/time/CancelToken.h"
#include "engine/time/Task.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class ContainerBuilder;
class SignalBus;

// Shows the player where a song that was won has gone: once the screen is calm, the list scrolls to its card.
class UnlockSongEffectService {
public:
    explicit UnlockSongEffectService(SignalBus& signalBus) : signalBus_(signalBus) {}

    // With `scrollToSongCard` the song stays locked until its card is reached, or is known not to be there. The scroll
    // waits for a calm screen; `openPopup` is one that stays open meanwhile.
    void UnlockSong(SongPtr songItem, int unlockMethodType, std::string unlockMethod, bool scrollToSongCard,
                    engine::Delegate<void()> afterUnlockComplete = {}, std::string openPopup = {});
    void Dispose() { life_.Cancel(); }

private:
    struct UnlockSongData {
        SongPtr SongItem;
        int UnlockMethodType;
        std::string UnlockMethod;
        engine::Delegate<void()> AfterUnlockComplete;
        std::string OpenPopup;
    };
    engine::Task<> ScrollAndUnlock(UnlockSongData data, engine::CancelToken token);
    void Grant(const UnlockSongData& data);

    SignalBus& signalBus_;
    engine::CancelSource life_;
};

class UnlockSongEffectInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override { return true; }
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(UnlockSongEffectInstaller)
};

}  // namespace game
