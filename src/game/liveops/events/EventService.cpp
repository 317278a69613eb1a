#include "game/liveops/events/EventService.h"

#include "engine/files/Preferences.h"
#include "engine/scene/Template.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/events/EventBannerItem.h"
#include "game/player/GlobalService.h"
#include "game/session/losing/screen/GameplayRevivePopup.h"
#include "game/session/progress/GameplayProgressBar.h"

namespace game {

namespace {

template <class T>
engine::Task<engine::Ref<T>> LoadTemplateAsync(EventName name, std::string address,
                                               std::optional<engine::CancelToken> token) {
    if (name == EventName::Empty) co_return nullptr;
    Singleton::AddressablesLoader().Initialize();
    co_await Singleton::AddressablesLoader().AsyncWaitForInitialization();
    const auto loaded = co_await Singleton::AddressablesLoader().LoadAsset<engine::Template>(address);
    if (!loaded || token->IsCancelled()) co_return nullptr;
    T* component = loaded->Root().template GetBelow<T>(engine::Inactive::Include);
    if (!component) LogV2::LogWarning("[EventService] '" + address + "' has no " + std::string(engine::NameOf<T>()));
    co_return component;
}

}  // namespace

void EventService::StartAsync(SignalBus& signalBus) {
    Dispose();
    signals_
        .Add(signalBus.Subscribe<RegisterEventBannerSignal>(
            [this](const auto& signal) { RegisterBanner(signal.EventName, signal.Order); }))
        .Add(signalBus.Subscribe<UnregisterEventBannerSignal>(
            [this](const auto& signal) { Unregister(signal.EventName); }))
        .Add(signalBus.Subscribe<RegisterEventProgressBarSignal>(
            [this](const auto& signal) { RegisterProgressBar(signal.EventName); }))
        .Add(signalBus.Subscribe<RegisterEventRevivePopupSignal>(
            [this](const auto& signal) { RegisterRevivePopup(signal.EventName); }));
    messages_.Add(MessageBusType::OnSceneLoaded, {this, &EventService::OnSceneLoaded});
    _signalBus = &signalBus;
}

void EventService::Dispose() {
    signals_.Dispose();
    messages_.Clear();
    _signalBus = nullptr;
}

void EventService::RegisterBanner(EventName name, int order) {
    _eventOrders[name] = order;
    if (name != EventName::Empty) _activeBannerEvents.insert(name);
    AnnounceChange();
}

void EventService::RegisterProgressBar(EventName name) {
    if (name != EventName::Empty) _progressBarOverrideEvents.insert(name);
}

void EventService::RegisterRevivePopup(EventName name) {
    if (name != EventName::Empty) _revivePopupOverrideEvents.insert(name);
}

void EventService::Unregister(EventName name) {
    for (auto* events : {&_activeBannerEvents, &_progressBarOverrideEvents, &_revivePopupOverrideEvents})
        events->erase(name);
    _eventOrders.erase(name);
    AnnounceChange();
}

void EventService::AnnounceChange() {
    OnEventChanged();
    if (_signalBus) _signalBus->Fire(EventBannerChangedSignal{ActiveEvents(), _eventOrders});
}

bool EventService::HasEventActive() const {
    return HasBannerEventActive() || !_progressBarOverrideEvents.empty() || !_revivePopupOverrideEvents.empty();
}

bool EventService::HasReturnedHome() { return engine::ThePreferences().Int(PREF_KEY_RETURNED_HOME) == 1; }

void EventService::OnSceneLoaded(const Message& message) {
    if (message.data.Or(Scenes::IntroScene) != Scenes::MergeSceneUI_3 || !HasEventActive()) return;
    engine::ThePreferences().SetInt(PREF_KEY_RETURNED_HOME, 1);
    engine::ThePreferences().Save();
    OnEventChanged();  // notification dots disappear once the player has been home
}

EventName EventService::GetEventName() {
    return GlobalService::Instance().IsLavaQuestMode() ? EventName::LavaQuest : EventName::Empty;
}

engine::Task<engine::Ref<EventBannerItem>> EventService::LoadBannerTemplateAsync(EventName name,
                                                                                 const engine::CancelToken& token) {
    return LoadTemplateAsync<EventBannerItem>(name, GetBannerTemplateName(name), token);
}

engine::Task<engine::Ref<GameplayProgressBar>> EventService::LoadProgressBarTemplateAsync(
    EventName name, const engine::CancelToken& token) {
    return LoadTemplateAsync<GameplayProgressBar>(name, GetProgressBarTemplateName(name), token);
}

engine::Task<engine::Ref<GameplayRevivePopup>> EventService::LoadRevivePopupTemplateAsync(
    EventName name, const engine::CancelToken& token) {
    return LoadTemplateAsync<GameplayRevivePopup>(name, GetRevivePopupTemplateName(name), token);
}

}  // namespace game
