#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songs/table/ConfigSongData.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Counts the songs of owned packs that were never played.
class PromoteNotify : public engine::Component {
public:
    engine::Event<int> OnChanged;

    virtual void UpdateState();
    DESCRIBED(PromoteNotify)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    engine::Routine UpdateSoon();
    MessageSubscriptions messages_;
};

// On the album button: that count, or a "new" tag until the button is first tapped.
class SongPackPromoted : public engine::Component {
public:
    static constexpr const char* CACHE_SHOW_NOTIFY_ALBUM = "CACHE_SHOW_NOTIFY_ALBUM";
    engine::Ref<PromoteNotify> promoteNotify;
    engine::Ref<engine::Label> lbCount;
    engine::Ref<engine::Entity> newTagObj, notiObj;

    void OffNewLbl() const;
    void OnAlbumClick() const;
    void ChangedNotify(int songCanPlay) const;
    DESCRIBED(SongPackPromoted, promoteNotify, lbCount, newTagObj, notiObj, OnAlbumClick)

private:
    void OnCreated() override;
    void OnEnabled() override { OffNewLbl(); }
};

// The badge of an older song list's tab: the songs that the player may play and has not. The label's parent is the
// badge.
class NotificationController : public engine::Component {
public:
    engine::Ref<engine::Label> lblNotifications;
    SongListTabType type = SongListTabType::NORMAL;
    DESCRIBED(NotificationController, lblNotifications, type)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void Count(const Message& = {});
    MessageSubscriptions messages_;
};

// The data of the message ChangeNumberNotification.
struct SonglistNotificationNumber {
    SongListTabType songlistType = SongListTabType::NORMAL;
    int numberNotification = 0;
};

// The same badge, with the number that this message brings.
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
