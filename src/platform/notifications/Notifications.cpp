/*
 * Keeps channels and scheduled notifications in the preferences and reports those that fall due.
 * Every change is saved at once, so a later run picks up the same lists. The service checks the
 * schedule in the frame loop and removes a notification once its time has come.
 */
#include "platform/notifications/Notifications.h"

#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/host/Journal.h"
#include "engine/time/FrameLoop.h"
#include "platform/notifications/NotificationPermission.h"

namespace platform {
namespace {

constexpr const char* kKept = "phone.notifications";

// What is saved, apart from the service's behaviour: reading and writing name this type
// explicitly, so its described members make up the stored JSON.
struct Kept {
    std::vector<Notifications::Channel> channels;
    std::vector<Notifications::Notification> scheduled;
    int lastId = 0;
    DESCRIBED(Kept, channels, scheduled, lastId)
};

void Note(const std::string& text) { engine::TheJournal().Note("notification", text); }

struct Service : Kept {
    Service() {
        engine::ReadJson<Kept>(*this, engine::ThePreferences().Text(kKept, "{}"));
        engine::TheFrameLoop().Add(engine::Phase::Results, {this, &Service::ShowDue});
    }
    void Save() const {
        engine::ThePreferences().SetText(kKept, engine::WriteJson<Kept>(*this));
        engine::ThePreferences().Save();
    }
    // Handles at most one notification per call, the earliest; several that are due come out in
    // order of time over successive calls.
    void ShowDue() {
        if (scheduled.empty()) return;
        const auto first = std::ranges::min_element(scheduled, {}, &Notifications::Notification::fireTime);
        if (first->fireTime > engine::DateTime::Now()) return;
        // Without the permission a due notification is still removed and saved, so granting it
        // later does not bring the notification back.
        if (NotificationPermission::IsGranted())
            Note(engine::Format("due {0} {1}: {2}", first->id, first->title, first->text));
        scheduled.erase(first);
        Save();
    }
};
engine::PerRun<Service> service;

}  // namespace

const Notifications::Channel* Notifications::GetChannel(const std::string& id) {
    const auto found = std::ranges::find(service->channels, id, &Channel::id);
    // The pointer leads into the channel list, and registering another channel may move that list,
    // so it must not be kept across RegisterChannel.
    return found == service->channels.end() ? nullptr : &*found;
}

void Notifications::RegisterChannel(Channel channel) {
    service->channels.push_back(std::move(channel));
    service->Save();
}

int Notifications::Send(Notification notification) {
    // The counter is saved with the lists, so ids go on from the last run: after 3 comes 4, even
    // if 3 was cancelled.
    notification.id = ++service->lastId;
    Note(engine::Format("scheduled {0} {1}", notification.id, notification.title));
    service->scheduled.push_back(std::move(notification));
    service->Save();
    // The notification has been moved away by now, so its id is taken from the counter.
    return service->lastId;
}

void Notifications::CancelScheduled(int id) {
    service->ShowDue();  // what came while the game was closed cannot be taken back
    // An unknown id, or one that has just come due, leaves no line and saves nothing.
    if (!std::erase_if(service->scheduled, [id](const Notification& one) { return one.id == id; })) return;
    Note("cancelled " + std::to_string(id));
    service->Save();
}

const std::vector<Notifications::Notification>& Notifications::Scheduled() { return service->scheduled; }

}  // namespace platform
