#pragma once
#include "engine/base/events/Event.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

struct Message;

// The one listener for rewarded videos that open a song. However many views show the song, the video is counted and
// the song granted once, and only the view that asked goes on to play it.
class SongVideoUnlock : public MonoSingleton<SongVideoUnlock> {
public:
    struct Request {
        SongPtr song;
        std::string placement = {};
        std::string fromScene = "SongListUnlockSongWithVideo";
        std::optional<int> unlockMethod = {};              // an UNLOCK_METHOD for its record
        engine::Delegate<void(const SongPtr&)> play = {};  // once as many videos were watched as the song asks for
    };

    void Ask(Request request);  // replaces a request that was never answered
    engine::Event<const SongPtr&> OnUnlocked;

    DESCRIBED(SongVideoUnlock)

private:
    void OnCreated() override;
    void OnVideoWatched(const Message& message);

    Request pending_;
};

}  // namespace game
