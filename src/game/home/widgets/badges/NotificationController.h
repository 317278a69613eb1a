#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/songs/table/ConfigSongData.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The badge of an older song list's tab: the songs that the player may play and has not. The label's parent is the
// badge.
class NotificationController : public engine::Component {
public:
    engine::Ref<engine::Label> lblNotifications;
    SongListTabType type = SongListTabType::NORMAL;

    static bool IsMainTab(SongListTabType type);
    static void ShowCount(const engine::Ref<engine::Label>& label, int count);
    static SongList UnplayedSongs();
    static bool TypeNameHas(const ConfigSongDataItem& song, std::string_view word);
    DESCRIBED(NotificationController, lblNotifications, type)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Count(const Message& = {});
    MessageSubscriptions messages_;
};

}  // namespace game
