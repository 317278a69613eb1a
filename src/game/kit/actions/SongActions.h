#pragma once
#include "game/kit/actions/BaseAction.h"

namespace game {

// What the song actions need of the song catalogue and the screens; there is one once songs are loaded.
class ISongActions {
public:
    virtual ~ISongActions() = default;
    virtual bool HasSong(const std::string& id) const = 0;
    virtual bool Play(const std::string& id, const std::string& from) = 0;  // false in the middle of another play
    virtual void Unlock(const std::string& id) = 0;                         // as a reward, and saves the profile
    virtual void Preview(const std::string& id) = 0;
    static std::shared_ptr<ISongActions>& Current();
};

struct APlaySongData {
    std::string songID;
    DESCRIBED(APlaySongData, songID)
};
class APlaySong : public BaseAction<APlaySongData> {
protected:
    void Execute(ActionCallback onSuccess, ActionCallback onFail) override;
    std::string Description() override { return "ap"; }
};

// Unlocks it, also when it could not be started now.
class APlaySongAndUnlock : public APlaySong {
    void Execute(ActionCallback onSuccess, ActionCallback onFail) override;
};

struct APlaySongPreviewData {
    std::string songId;
    DESCRIBED(APlaySongPreviewData, songId)
};
class APlaySongPreview : public BaseAction<APlaySongPreviewData> {
    void Execute(ActionCallback onSuccess, ActionCallback onFail) override;
    std::string Description() override { return "ap"; }
};

}  // namespace game
