#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/songs/table/ConfigSongData.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The data of the message ChangeNumberNotification.
struct SonglistNotificationNumber {
    SongListTabType songlistType = SongListTabType::NORMAL;
    int numberNotification = 0;
};

// The badge of an older song list's tab, with the number that the message ChangeNumberNotification brings.
class NotificationControllerUGUI : public engine::Component {
public:
    engine::Ref<engine::Label> lblNotifications;
    SongListTabType type = SongListTabType::NORMAL;
    DESCRIBED(NotificationControllerUGUI, lblNotifications, type)

private:
    void OnEnabled() override {
        messages_.Add(MessageBusType::ChangeNumberNotification, {this, &NotificationControllerUGUI::OnNumber});
    }
    void OnDisabled() override { messages_.Clear(); }
    void OnNumber(const Message& message);
    MessageSubscriptions messages_;
};

}  // namespace game
