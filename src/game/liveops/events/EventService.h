#pragma once
#include <set>

#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

class EventBannerItem;
class GameplayProgressBar;
class GameplayRevivePopup;
class SignalBus;

enum class EventName : int { Empty = 0, LavaQuest = 1, MilestoneReward = 2, SongSpin = 3, SongRace = 4 };
DESCRIBED_ENUM(EventName, Empty, LavaQuest, MilestoneReward, SongSpin, SongRace)
using EventOrderMap = std::map<EventName, int>;  // of the banners: lower ones first

// What an event tells the registry.
struct RegisterEventBannerSignal {
    game::EventName EventName = EventName::Empty;
    int Order = 0;
};
struct UnregisterEventBannerSignal {  // also removes the event's progress bar and revive popup
    game::EventName EventName = EventName::Empty;
};
struct RegisterEventProgressBarSignal {
    game::EventName EventName = EventName::Empty;
};
struct RegisterEventRevivePopupSignal {
    game::EventName EventName = EventName::Empty;
};

struct EventBannerChangedSignal {
    std::vector<EventName> ActiveEvents;
    EventOrderMap EventOrders;
};

// The registry of live events: which are on, and what they bring to the screens that all of them share.
class EventService : public SingletonOf<EventService> {
public:
    static constexpr const char* PREF_KEY_RETURNED_HOME = "HasReturnedHome";

    void StartAsync(SignalBus& signalBus);  // from here on it hears the signals
    void Dispose();
    bool IsInitialized() const { return _signalBus != nullptr; }

    std::vector<EventName> ActiveEvents() const { return {_activeBannerEvents.begin(), _activeBannerEvents.end()}; }
    const EventOrderMap& EventOrders() const { return _eventOrders; }
    engine::Event<> OnEventChanged;  // of the banners

    bool HasEventActive() const;
    bool HasBannerEventActive() const { return !_activeBannerEvents.empty(); }
    bool HasProgressBarOverride(EventName name) const { return _progressBarOverrideEvents.contains(name); }
    bool HasRevivePopupOverride(EventName name) const { return _revivePopupOverrideEvents.contains(name); }
    static bool HasReturnedHome();    // while an event was on, ever
    static EventName GetEventName();  // of this play

    void RegisterBanner(EventName name, int order);
    void RegisterProgressBar(EventName name);
    void RegisterRevivePopup(EventName name);
    void Unregister(EventName name);

    // --- a component of the event's template, for the caller to copy; absent when there is none
    static engine::Task<engine::Ref<EventBannerItem>> LoadBannerTemplateAsync(EventName name,
                                                                              const engine::CancelToken& token);
    static engine::Task<engine::Ref<GameplayProgressBar>> LoadProgressBarTemplateAsync(
        EventName name, const engine::CancelToken& token);
    static engine::Task<engine::Ref<GameplayRevivePopup>> LoadRevivePopupTemplateAsync(
        EventName name, const engine::CancelToken& token);
    static std::string GetBannerTemplateName(EventName name) { return engine::KeyToText(name) + "EventBanerItem"; }
    static std::string GetProgressBarTemplateName(EventName name) {
        return engine::KeyToText(name) + "ProgressBarGameplay";
    }
    static std::string GetRevivePopupTemplateName(EventName name) { return engine::KeyToText(name) + "RevivePoup"; }

private:
    void AnnounceChange();
    void OnSceneLoaded(const Message& message);

    std::set<EventName> _activeBannerEvents, _progressBarOverrideEvents, _revivePopupOverrideEvents;
    EventOrderMap _eventOrders;
    SignalBus* _signalBus = nullptr;
    SubscriptionBag signals_;
    MessageSubscriptions messages_;
};

}  // namespace game
