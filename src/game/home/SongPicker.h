#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class ListCell;
class VirtualList;
}  // namespace engine

namespace game {

class ISongPlayService;
struct Message;

// Lists the main songs. A tap plays one, after a video if that is what opens it.
class SongPicker : public engine::Component, public Injected<SongPicker> {
public:
    engine::Ref<engine::VirtualList> list;  // of SongRows

    void Construct(ISongPlayService& songPlay) { songPlay_ = &songPlay; }
    DESCRIBED(SongPicker, list)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void ShowSongs();
    engine::ListCell* FillRow(engine::VirtualList& rows, int index);
    void Choose(const SongPtr& song, int place);
    void OnSongListChanged(const Message&) { ShowSongs(); }
    void OnVideoWatched(const Message&);

    ISongPlayService* songPlay_ = nullptr;
    SongList songs_;
    SongPtr chosen_;  // last, or the version of it that the player went for
    int chosenPlace_ = 0;
};

}  // namespace game
