#pragma once
#include "engine/base/events/Event.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class SongCover;

// The older banner of the song of the day: a cover, a title and a button.
class SOTDBanner : public ItemInSongList {
public:
    engine::Ref<engine::Label> title;
    engine::Ref<SongCover> cover;

    void SetSong(const SongPtr& song);
    void SetActive(bool on) { Owner().SetActive(on); }
    void SetPressAction(const engine::Delegate<void()>& action);
    void AddPressAction(const engine::Delegate<void()>& action) { pressed_ += action; }
    void OnUnlockClicked() { pressed_(); }
    DESCRIBED(SOTDBanner, title, cover, OnUnlockClicked)

private:
    engine::Event<> pressed_;
};

}  // namespace game
